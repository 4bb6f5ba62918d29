/** The bar goes as the pager is pulled beyond its last page. */
export function barOpacity(progress: number, lastPageIndex: number): number {
  'worklet'
  return Math.min(1, Math.max(0, 1 - (progress - lastPageIndex)))
}

/** A bar that can hardly be seen lets touches through. */
export function takesTouches(opacity: number): boolean {
  'worklet'
  return opacity >= 0.1
}
