/** Reads the plan's and the line's id from a patrol point's QR code. Undefined if the text isn't a JSON object. */
export function pointOf(scanned = ''): { patrolPlanId: unknown; patrolLineId: unknown } | undefined {
  try {
    const code = JSON.parse(scanned)
    if (!code || typeof code !== 'object' || Array.isArray(code)) return
    return { patrolPlanId: code.patrolPlanId ?? '', patrolLineId: code.patrolLineId ?? '' }
  } catch {
    return
  }
}
