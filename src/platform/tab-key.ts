const STOPS = 'a[href], button, input, select, textarea, [tabindex]'

/** In a browser the Tab key goes round within the dialog that it is in, not on to the page behind. */
export function keepTabInside(event: KeyboardEvent) {
  const now = document.activeElement
  const dialog = now?.closest<HTMLElement>('[aria-modal="true"]')
  if (event.key !== 'Tab' || !dialog) return
  const stops = [...dialog.querySelectorAll<HTMLElement>(STOPS)].filter(
    stop => stop.tabIndex >= 0 && !stop.matches(':disabled'),
  )
  const [first = dialog, last = first] = [stops[0], stops.at(-1)]
  if (now !== dialog && now !== (event.shiftKey ? first : last)) return
  event.preventDefault()
  const next = event.shiftKey ? last : first
  next.focus()
}
