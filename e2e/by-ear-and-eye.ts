import type {Page} from 'playwright-core'

/** What a page shows that its reader can't use: texts and controls that are cut, lie outside or on each other. */
export const shapeFaults = (page: Page) => page.evaluate(findFaults)

/** Runs in the page: everything that it needs stands in it. */
function findFaults(): string[] {
  /** Letters reach a little over their boxes, and fractions of a point are lost. */
  const SLACK = 2
  const CONTROLS =
    'a[href], button, input, textarea, select, [role=button], [role=link], [role=tab]'
  const faults = new Set<string>()
  const styles = new Map<Element, CSSStyleDeclaration>()
  const styleOf = (element: Element) => {
    const known = styles.get(element) ?? getComputedStyle(element)
    styles.set(element, known)
    return known
  }
  type Box = {left: number; right: number; top: number; bottom: number}
  const within = (a: Box, b: Box): Box => ({
    left: Math.max(a.left, b.left),
    right: Math.min(a.right, b.right),
    top: Math.max(a.top, b.top),
    bottom: Math.min(a.bottom, b.bottom),
  })
  /** It goes up with the page below it, which need not be as long. */
  const isPagerHead = (element: Element) => element.getAttribute('data-testid') === 'pagerHead'
  const isEmpty = ({left, right, top, bottom}: Box) => right - left < 1 || bottom - top < 1

  /** How a box is cut on its way up to the glass, and what is left of it. */
  const cutOf = (start: Element, whole: Box): {fault?: string; seen?: Box} => {
    let box = whole
    let scrollsAcross = false
    let scrollsDown = false
    for (let parent: Element | null = start; parent; parent = parent.parentElement) {
      const {overflowX, overflowY, textOverflow, webkitLineClamp, opacity, maskImage} =
        styleOf(parent)
      const margin = Number.parseFloat(styleOf(parent).overflowClipMargin) || 0
      if (opacity === '0') return {}
      const clips = /hidden|clip/
      const scrolls = /auto|scroll/
      if (parent === document.body) break
      scrollsDown ||= isPagerHead(parent)
      if (overflowX === 'visible' && overflowY === 'visible') continue
      const frame = parent.getBoundingClientRect()
      const left = within(box, frame)
      const isSigned =
        textOverflow === 'ellipsis' || webkitLineClamp !== 'none' || maskImage !== 'none'
      const across = Math.max(frame.left - box.left, box.right - frame.right)
      const down = Math.max(frame.top - box.top, box.bottom - frame.bottom)
      scrollsAcross ||= scrolls.test(overflowX) && parent.scrollWidth > parent.clientWidth
      scrollsDown ||= scrolls.test(overflowY) && parent.scrollHeight > parent.clientHeight
      // A line that has no room falls below its frame, where at most its edge is seen.
      const isGone = left.bottom - left.top < 0.25 * Math.min(box.bottom - box.top, frame.height)
      if (isEmpty(left) || isGone) return {}
      const lost = 0.3 * (box.bottom - box.top)
      if (!isSigned && !scrollsAcross && clips.test(overflowX) && across > SLACK + margin) {
        return {fault: `cut at its side by ${Math.round(across)}`}
      }
      if (
        !isSigned &&
        !scrollsDown &&
        clips.test(overflowY) &&
        down > Math.max(SLACK, lost) + margin
      ) {
        return {fault: `cut in its height by ${Math.round(down)}`}
      }
      box = left
    }
    const glass = {left: 0, top: 0, right: innerWidth, bottom: innerHeight}
    const seen = within(box, glass)
    const across = Math.max(-box.left, box.right - innerWidth)
    if (!scrollsAcross && across > SLACK && across < innerWidth) {
      return {fault: `outside the glass by ${Math.round(across)}`}
    }
    const below = box.bottom - innerHeight
    if (!scrollsDown && below > SLACK && !isEmpty(seen)) {
      return {fault: `below the glass by ${Math.round(below)}`}
    }
    return isEmpty(seen) ? {} : {seen}
  }

  const range = document.createRange()
  const isAway = (element: Element) => element.closest('[aria-hidden="true"]') !== null
  const short = (text: string | null) => (text ?? '').replace(/\s+/g, ' ').trim().slice(0, 50)

  /** Words that no line has room for. */
  function brokenWords(element: Element): string[] {
    const broken: string[] = []
    for (const node of element.childNodes) {
      const text = node.nodeType === Node.TEXT_NODE ? node.textContent! : ''
      range.selectNodeContents(node)
      if (!text || range.getClientRects().length < 2) continue
      for (const {0: word, index} of text.matchAll(
        /(?<![\p{L}\p{N}@#./_-])[\p{L}’]{4,}(?![\p{N}@./_-])/gu,
      )) {
        range.setStart(node, index)
        range.setEnd(node, index + word.length)
        const tops = new Set([...range.getClientRects()].map(({top}) => Math.round(top)))
        if (tops.size > 1) broken.push(word)
      }
    }
    return broken
  }

  const lines: {element: Element; box: Box; text: string}[] = []
  const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT)
  while (walker.nextNode()) {
    const node = walker.currentNode
    const element = node.parentElement!
    if (!node.textContent?.trim() || isAway(element) || /SCRIPT|STYLE/.test(element.tagName))
      continue
    if (styleOf(element).visibility === 'hidden') continue
    range.selectNodeContents(node)
    for (const box of range.getClientRects()) {
      if (box.width < 2 || box.height < 2) continue
      const {fault, seen} = cutOf(element, box)
      if (fault) faults.add(`“${short(node.textContent)}” is ${fault}`)
      if (seen) lines.push({element, box: seen, text: short(node.textContent)})
    }
  }

  for (const {element, text} of lines) {
    // A handle gives way to the name before it.
    if (text.includes('@')) continue
    // What is too long ends in "…", but a name of which two letters are left says nothing.
    const {textOverflow, webkitLineClamp} = styleOf(element)
    if (textOverflow !== 'ellipsis' || webkitLineClamp !== 'none') continue
    const isFigure = /\d/.test(text) && text.replace(/\P{L}/gu, '').length < 4
    if (isFigure && element.clientWidth < element.scrollWidth - SLACK)
      faults.add(`the figure “${text}” is cut`)
    if (element.clientWidth < 0.4 * element.scrollWidth)
      faults.add(`of “${text}” hardly a word is left`)
  }
  for (const element of new Set(lines.map(line => line.element))) {
    for (const word of brokenWords(element)) faults.add(`“${word}” breaks in the middle`)
  }

  for (const control of document.querySelectorAll(CONTROLS)) {
    const box = control.getBoundingClientRect()
    if (box.width < 2 || box.height < 2 || isAway(control)) continue
    // A film that is cut, say: one drags it along.
    if (box.width > innerWidth) continue
    const parent = control.parentElement!
    const {fault} = cutOf(parent, box)
    const name = control.getAttribute('aria-label') ?? control.textContent
    if (fault) faults.add(`control “${short(name)}” is ${fault}`)
  }

  /** Whether nothing is painted between two things that lie on each other. */
  const shineThrough = (a: Element, b: Element, x: number, y: number) => {
    const pile = document.elementsFromPoint(x, y)
    const [first, second] = [pile.indexOf(a), pile.indexOf(b)].sort((one, two) => one - two)
    if (first < 0) return false
    return pile.slice(first, second).every(element => {
      const {backgroundColor, backgroundImage, backdropFilter} = styleOf(element)
      const isClear = /, 0\)$|transparent/.test(backgroundColor)
      return (
        isClear &&
        backgroundImage === 'none' &&
        backdropFilter === 'none' &&
        element.tagName !== 'IMG'
      )
    })
  }
  /** What scrolls away under a bar or a heading is covered on purpose. */
  const listOf = (element: Element): Element | undefined => {
    for (let at: Element | null = element; at; at = at.parentElement) {
      if (/auto|scroll/.test(styleOf(at).overflowY) || isPagerHead(at)) return at
    }
  }
  lines.forEach((one, at) => {
    for (const other of lines.slice(at + 1)) {
      if (one.element === other.element || one.element.contains(other.element)) continue
      const both = within(one.box, other.box)
      const lower = Math.min(one.box.bottom - one.box.top, other.box.bottom - other.box.top)
      if (both.right - both.left < 4 || both.bottom - both.top < 0.4 * lower) continue
      const x = (both.left + both.right) / 2
      const y = (both.top + both.bottom) / 2
      if (listOf(one.element) !== listOf(other.element)) continue
      if (!shineThrough(one.element, other.element, x, y)) continue
      faults.add(`“${one.text}” and “${other.text}” lie on each other`)
    }
  })
  return [...faults]
}

/** Controls that a screen reader has no name for, with what stands before them. */
export async function nameless(page: Page): Promise<string[]> {
  const heard = (await page.locator('body').ariaSnapshot()).split('\n')
  const control =
    /^\s*- (button|link|textbox|searchbox|switch|checkbox|radio|tab|slider|combobox)(?=:|$| \[)/
  return heard.flatMap((line, at) => {
    if (!control.test(line)) return []
    const around = heard.slice(Math.max(0, at - 2), at + 3).map(one => one.trim())
    return [`no name: ${around.join(' / ')}`]
  })
}
