/** What is left of a limited text. Beyond the limit the ring fills anew, and is full at twice of it. */
export function measureLength(count: number, limit: number) {
  const isOver = count > limit
  const share = isOver ? Math.min((count - limit) / limit, 1) : count / limit
  return {left: limit - count, isOver, share}
}
