interface Swipe {
  translationY: number
  /** In points a second. */
  velocityY: number
}

/** What a finger wants that was drawn up or down over a story. */
export function wishOf({translationY, velocityY}: Swipe, isOwn: boolean) {
  'worklet'
  if (isOwn && translationY < -50) return 'viewers'
  if (translationY > 100 || (translationY > 40 && velocityY > 800)) return 'close'
  return 'stay'
}

/** How small the story gets that is drawn down, by the part of the window that it has passed. */
export function scaleAt(part: number): number {
  'worklet'
  return 1 - 0.2 * Math.min(1, Math.max(0, part))
}
