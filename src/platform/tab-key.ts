const STOPS = 'a[href], button, input, select, textarea, [tabindex]'

const isStop = (stop: HTMLElement) =>
  stop.tabIndex >= 0 && !stop.matches(':disabled') && !stop.closest('[aria-hidden="true"]')

/**
 * In a browser the Tab key passes over what is hidden from the screen reader, and goes round within the
 * dialog that it is in, not on to the page behind.
 */
export function moveTab(event: KeyboardEvent) {
  const now = document.activeElement
  if (event.key !== 'Tab' || !now || now === document.body) return
  const dialog = now.closest('[aria-modal="true"]')
  const stops = [...(dialog ?? document).querySelectorAll<HTMLElement>(STOPS)].filter(isStop)
  if (event.shiftKey) stops.reverse()
  const way = event.shiftKey ? Node.DOCUMENT_POSITION_PRECEDING : Node.DOCUMENT_POSITION_FOLLOWING
  const ahead = stops.filter(stop => now.compareDocumentPosition(stop) & way)
  if (dialog) event.preventDefault()
  for (const stop of dialog ? [...ahead, ...stops] : ahead) {
    stop.focus()
    // What isn't drawn takes no focus.
    if (document.activeElement !== stop) continue
    event.preventDefault()
    return
  }
}
