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
  const ours = chainOf(a)
  const theirs = chainOf(b)
  const fork = ours.findIndex((element, at) => element !== theirs[at])
  const above = topOf(ours[fork])
  const below = topOf(theirs[fork])
  if (above !== undefined && below !== undefined && above !== below) return above - below
  return a.compareDocumentPosition(b) & Node.DOCUMENT_POSITION_FOLLOWING ? -1 : 1
}

/** The lists that a stop scrolls with, the nearest first. */
const listsOf = (stop: Element) =>
  chainOf(stop)
    .filter(element => /auto|scroll/.test(getComputedStyle(element).overflow))
    .reverse()

/** A bar that has left the window, say: nothing scrolls to it. */
function isAway(stop: Element) {
  const {left, right, top, bottom, width, height} = stop.getBoundingClientRect()
  const isBeside = left >= window.innerWidth || (width > 0 && right <= 0)
  const isBeyond = top >= window.innerHeight || (height > 0 && bottom <= 0)
  return (isBeside || isBeyond) && !listsOf(stop).length
}

/** The middle of a stop, its ends and its foot. */
const POINTS = [
  [0.5, 0.5],
  [0.1, 0.5],
  [0.9, 0.5],
  [0.5, 0.9],
] as const

function isCovered(stop: Element) {
  const {left, top, width, height} = stop.getBoundingClientRect()
  return POINTS.some(([across, down]) => {
    const front = document.elementFromPoint?.(left + across * width, top + down * height)
    return front === null || (front && !stop.contains(front) && !front.contains(stop))
  })
}

/** The browser is content with a corner of a stop, and knows nothing of the bars that lie over a list. */
function uncover(stop: HTMLElement) {
  for (const list of listsOf(stop)) {
    if (!isCovered(stop)) return
    const box = stop.getBoundingClientRect()
    const frame = list.getBoundingClientRect()
    // A post may be larger than the window: its head is what counts.
    if (box.height > frame.height) continue
    // Lists that run from the right or grow upwards are mirrored.
    const {a, d} = new DOMMatrix(getComputedStyle(list).transform)
    // A page that is swiped to its next one stays where it is.
    const isBeside = box.left < frame.left || box.right > frame.right
    list.scrollBy({
      left: isBeside ? Math.sign(a) * (box.left + box.width / 2 - frame.left - frame.width / 2) : 0,
      top: Math.sign(d) * (box.top + box.height / 2 - frame.top - frame.height / 2),
    })
  }
}

/** The controls that the focus has been at, the latest last. */
let trail: Element[] = []

/** For the page: follows the focus, which is nowhere once the page that had it is gone. */
export function followFocus(page: Document) {
  page.addEventListener('focusin', event => {
    const at = event.target as Element
    if (!isHidden(at)) trail = [...trail.filter(stop => stop.isConnected && stop !== at), at]
  })
  // Then the browser goes on from where one pressed.
  page.addEventListener('pointerdown', () => {
    trail = []
  })
}

/** Who comes back to a page goes on from the control that led away from it. */
function leftAt() {
  const last = trail.findLast(stop => stop.isConnected)
  return last && !isHidden(last) ? last : undefined
}

/**
 * In a browser the Tab key passes over what is hidden from the screen reader, and goes round within the
 * dialog that it is in, not on to the page behind. The rows of a list come as they are read.
 */
export function moveTab(event: KeyboardEvent) {
  if (event.key !== 'Tab') return
  const {activeElement, body} = document
  const from = !activeElement || activeElement === body ? leftAt() : activeElement
  if (from && moveOn(from, event.shiftKey)) event.preventDefault()
  else leaveHidden(event.shiftKey)
}

/** Only the browser knows where one pressed last, and it may stop at something hidden. */
function leaveHidden(back: boolean) {
  setTimeout(() => {
    const landed = document.activeElement as HTMLElement | null
    // A page that is still empty has no place for the focus.
    if (landed && isHidden(landed) && !moveOn(landed, back)) landed.blur()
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
