const ABOVE_FOOTER = 12
const ABOVE_INSET = 16

/** How far from the screen's lower edge the button stands, and how far it sinks as the footer hides. */
export function loadLatestPlace(footerHeight: number, bottomInset: number) {
  'worklet'
  const bottom = footerHeight + ABOVE_FOOTER
  return {bottom, drop: Math.max(0, bottom - (bottomInset + ABOVE_INSET))}
}
