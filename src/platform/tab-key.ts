const STOPS = 'a[href], button, input, select, textarea, [tabindex]'

const isHidden = (element: Element) => element.closest('[aria-hidden="true"]') !== null

const isStop = (stop: HTMLElement) =>
  stop.tabIndex >= 0 && !stop.matches(':disabled') && !isHidden(stop)

const chainOf = (element: Element) => {
  const chain: Element[] = []
  for (let now: Element | null = element; now; now = now.parentElement) chain.unshift(now)
  return chain
}

/** How far down its list a recycled row stands; the page keeps such rows in the order in which they came. */
function topOf(element?: Element) {
  const {position, top} = (element as HTMLElement | undefined)?.style ?? {}
  return position === 'absolute' && top ? Number.parseFloat(top) : undefined
}

/** Below zero where `a` is read before `b`. */
function inReadingOrder(a: Element, b: Element): number {
  const [ours, theirs] = [chainOf(a), chainOf(b)]
  const fork = ours.findIndex((element, at) => element !== theirs[at])
  const [above, below] = [topOf(ours[fork]), topOf(theirs[fork])]
  if (above !== undefined && below !== undefined && above !== below) return above - below
  return a.compareDocumentPosition(b) & Node.DOCUMENT_POSITION_FOLLOWING ? -1 : 1
}

const listOf = (stop: Element) =>
  chainOf(stop).findLast(element => /auto|scroll/.test(getComputedStyle(element).overflow))

/** A bar that has left the window, say: nothing scrolls to it. */
function isAway(stop: Element) {
  const {left, right, top, bottom, width, height} = stop.getBoundingClientRect()
  const isBeside = left >= window.innerWidth || (width > 0 && right <= 0)
  const isBeyond = top >= window.innerHeight || (height > 0 && bottom <= 0)
  return (isBeside || isBeyond) && !listOf(stop)
}

/** The browser scrolls until a stop is in the window, where the bar at its foot may lie over it. */
function uncover(stop: HTMLElement) {
  const {left, top, width, height} = stop.getBoundingClientRect()
  const front = document.elementFromPoint?.(left + width / 2, top + height - 1)
  if (!front || stop.contains(front) || front.contains(stop)) return
  const list = listOf(stop)
  if (!list?.contains(front)) list?.scrollBy({top: top + height / 2 - window.innerHeight / 2})
}

/**
 * In a browser the Tab key passes over what is hidden from the screen reader, and goes round within the
 * dialog that it is in, not on to the page behind. The rows of a list come as they are read.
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
  const way = back ? -1 : 1
  const stops = [...(dialog ?? document).querySelectorAll<HTMLElement>(STOPS)]
    .filter(isStop)
    .sort((a, b) => way * inReadingOrder(a, b))
  const ahead = stops.filter(stop => stop !== from && way * inReadingOrder(from, stop) < 0)
  for (const stop of dialog ? [...ahead, ...stops] : ahead) {
    if (isAway(stop)) continue
    stop.focus()
    // What isn't drawn takes no focus.
    if (document.activeElement !== stop) continue
    uncover(stop)
    return true
  }
  return dialog !== null
}
