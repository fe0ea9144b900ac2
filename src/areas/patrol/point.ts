/** The plan and the line that a patrol point's QR code names; nothing for a text that is no JSON object. */
export function pointOf(scanned = ''): { patrolPlanId: unknown; patrolLineId: unknown } | undefined {
  try {
    const code = JSON.parse(scanned)
    if (!code || typeof code !== 'object' || Array.isArray(code)) return
    return { patrolPlanId: code.patrolPlanId ?? '', patrolLineId: code.patrolLineId ?? '' }
  } catch {
    return
  }
}
