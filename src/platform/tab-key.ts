const STOPS = 'a[href], button, input, select, textarea, [tabindex]'

const isHidden = (element: Element) => element.closest('[aria-hidden="true"]') !== null

const isStop = (stop: HTMLElement) =>
  stop.tabIndex >= 0 && !stop.matches(':disabled') && !isHidden(stop)

/**
 * In a browser the Tab key passes over what is hidden from the screen reader, and goes round within the
 * dialog that it is in, not on to the page behind.
 */
export function moveTab(event: KeyboardEvent) {
  if (event.key !== 'Tab') return
  const now = document.activeElement
  if (now && now !== document.body) {
    if (moveOn(now, event.shiftKey)) event.preventDefault()
    return
  }
  // Only the browser knows where one pressed last, and it may stop at something hidden.
  setTimeout(() => {
    const landed = document.activeElement
    if (landed && isHidden(landed)) moveOn(landed, event.shiftKey)
  })
}

/** Tells whether the focus has found its next place, be it the same one. */
function moveOn(from: Element, back: boolean): boolean {
  const dialog = from.closest('[aria-modal="true"]')
  const stops = [...(dialog ?? document).querySelectorAll<HTMLElement>(STOPS)].filter(isStop)
  if (back) stops.reverse()
  const way = back ? Node.DOCUMENT_POSITION_PRECEDING : Node.DOCUMENT_POSITION_FOLLOWING
  const ahead = stops.filter(stop => from.compareDocumentPosition(stop) & way)
  for (const stop of dialog ? [...ahead, ...stops] : ahead) {
    stop.focus()
    // What isn't drawn takes no focus.
    if (document.activeElement === stop) return true
  }
  return dialog !== null
}
