import type {Page} from 'playwright-core'

/** Goes through the page with the Tab key, and tells of stops that can't be seen, have no ring or come out of order. */
export async function keyFaults(page: Page, isRTL: boolean): Promise<string[]> {
  await page.keyboard.press('Tab')
  // Behind the last control lies the browser, and then the page's start.
  if (await page.evaluate(() => document.activeElement === document.body)) {
    await page.keyboard.press('Tab')
  }
  return page.evaluate(walkByTab, isRTL)
}

/** Runs in the page, from the first stop on. The app moves the focus itself, so that a made-up key does it too. */
async function walkByTab(isRTL: boolean): Promise<string[]> {
  const MOST = 30
  const TILE = 100
  const faults = new Set<string>()
  const seen = new Set<Element>()
  const wait = (ms: number) => new Promise(done => setTimeout(done, ms))
  const nameOf = (stop: Element) => {
    const {textContent, dataset} = stop as HTMLElement
    return (stop.getAttribute('aria-label') || textContent || dataset.testid || '')
      .trim()
      .slice(0, 40)
  }
  const listOf = (element: Element): Element | undefined => {
    for (let at: Element | null = element; at; at = at.parentElement) {
      if (/auto|scroll/.test(getComputedStyle(at).overflow)) return at
    }
  }
  const isInFront = (stop: Element) => {
    const {left, top, right, bottom} = stop.getBoundingClientRect()
    const fromX = Math.max(left, 0)
    const toX = Math.min(right, innerWidth)
    const fromY = Math.max(top, 0)
    const toY = Math.min(bottom, innerHeight)
    if (toX - fromX < 1 || toY - fromY < 1) return false
    return [0.5, 0.15, 0.85].some(share => {
      const x = fromX + share * (toX - fromX)
      const y = fromY + share * (toY - fromY)
      const hit = document.elementFromPoint(x, y)
      return hit !== null && (stop.contains(hit) || hit.contains(stop))
    })
  }
  /** A page scrolls to the focus, and its head may make room a moment later. */
  const comesInFront = async (stop: Element) => {
    for (let tries = 0; tries < 5; tries++) {
      if (isInFront(stop)) return true
      await wait(60)
    }
    // The bar leaves as a page scrolls: nobody is so fast as to be in it by then.
    return !listOf(stop) && stop.getBoundingClientRect().top >= innerHeight
  }
  const orderFault = (a: Element, b: Element) => {
    const list = listOf(a)
    // One that grows upwards is read from its latest line.
    if (list !== listOf(b) || (list && getComputedStyle(list).transform.includes('-1')))
      return false
    const one = a.getBoundingClientRect()
    const two = b.getBoundingClientRect()
    const shared = Math.min(one.right, two.right) - Math.max(one.left, two.left)
    if (shared > 8 && two.bottom <= one.top + 1) return 'below'
    // Tiles of unlike heights stand in columns: the next one is where there is room.
    if (one.height > TILE) return false
    const middle = ({top, bottom}: DOMRect) => (top + bottom) / 2
    const isRow = Math.abs(middle(one) - middle(two)) < 0.2 * Math.min(one.height, two.height)
    // Links within a text follow its own script.
    if (getComputedStyle(b).display === 'inline') return false
    const isBefore = isRTL ? two.left >= one.right - 1 : two.right <= one.left + 1
    return isRow && isBefore && 'beside'
  }

  await wait(0)
  let before: Element | undefined
  while (seen.size < MOST) {
    const stop = document.activeElement
    if (!stop || stop === document.body || seen.has(stop)) break
    seen.add(stop)
    const name = nameOf(stop)
    if (stop.closest('[aria-hidden=true]')) faults.add(`the focus is at the hidden “${name}”`)
    else if (!(await comesInFront(stop)))
      faults.add(`the focus is at “${name}”, which can’t be seen`)
    const {outlineStyle, outlineWidth} = getComputedStyle(stop)
    if (!stop.matches('input, textarea') && (outlineStyle === 'none' || outlineWidth === '0px')) {
      faults.add(`“${name}” doesn’t show that it has the focus`)
    }
    const fault = before && orderFault(before, stop)
    if (fault) faults.add(`“${name}” comes after “${nameOf(before!)}” ${fault} it`)
    before = stop
    const key = new KeyboardEvent('keydown', {key: 'Tab', bubbles: true, cancelable: true})
    if (stop.dispatchEvent(key)) break
    if (document.activeElement === stop && !stop.closest('[aria-modal=true]')) {
      faults.add(`the Tab key doesn’t lead on from “${name}”`)
    }
  }
  if (!seen.size) faults.add('the Tab key reaches nothing')
  return [...faults]
}
