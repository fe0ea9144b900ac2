/** Reads the plan's and the line's id from a patrol point's QR code. Undefined if it is some other code. */
export function pointOf(scanned = ''): { patrolPlanId: unknown; patrolLineId: unknown } | undefined {
  try {
    const { patrolPlanId, patrolLineId } = JSON.parse(scanned)
    if (patrolPlanId && patrolLineId) return { patrolPlanId, patrolLineId }
  } catch {
    // No JSON, or null.
  }
}

export const noPoint = '这不是巡检点的二维码，请重新扫码'
