import type {Page} from 'playwright-core'

/** The texts of a page that are too small or too faint to be read, on whatever is no picture. */
export const letterFaults = (page: Page, smallest = 11) => page.evaluate(findUnreadable, smallest)

/** Runs in the page: everything that it needs stands in it. */
function findUnreadable(smallest: number): string[] {
  /** Accent, badge of a seat, live, what leaves a group: colours of their own, which can just be read. */
  const OWN = ['#0285fe', '#fe2c55', '#ff2d55', '#ff3b30']
  type Ink = [red: number, green: number, blue: number, alpha: number]
  const styles = new Map<Element, CSSStyleDeclaration>()
  const styleOf = (element: Element) => {
    const known = styles.get(element) ?? getComputedStyle(element)
    styles.set(element, known)
    return known
  }
  const inkOf = (color: string): Ink => {
    const [red = 0, green = 0, blue = 0, alpha = 1] = color.match(/[\d.]+/g)?.map(Number) ?? []
    return [red, green, blue, alpha]
  }
  const over = ([red, green, blue, alpha]: Ink, ground: Ink): Ink => [
    red * alpha + ground[0] * (1 - alpha),
    green * alpha + ground[1] * (1 - alpha),
    blue * alpha + ground[2] * (1 - alpha),
    1,
  ]
  const light = (ink: Ink) => {
    const [red, green, blue] = ink.slice(0, 3).map(part => {
      const share = part / 255
      return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4
    }) as [number, number, number]
    return 0.2126 * red + 0.7152 * green + 0.0722 * blue
  }
  const contrast = (one: Ink, other: Ink) => {
    const [dark, bright] = [light(one), light(other)].sort((a, b) => a - b) as [number, number]
    return (bright + 0.05) / (dark + 0.05)
  }
  const hexOf = (ink: Ink) => {
    const parts = ink.slice(0, 3).map(part => Math.round(part).toString(16).padStart(2, '0'))
    return `#${parts.join('')}`
  }
  /** How much of an element shows through all that it stands in, up to what it shares with another. */
  const showing = (element: Element, shared?: Element) => {
    let share = 1
    for (let at: Element | null = element; at && !(shared && at.contains(shared)); ) {
      share *= Number(styleOf(at).opacity)
      at = at.parentElement
    }
    return share
  }

  /** What a text is seen on; nothing where that is a picture, or something lies over the text. */
  const groundOf = (element: Element, x: number, y: number): Ink | undefined => {
    const pile = document.elementsFromPoint(x, y)
    const place = pile.indexOf(element)
    if (place < 0) return
    const layers: Ink[] = []
    for (const [at, one] of pile.entries()) {
      const {backgroundColor, backgroundImage} = styleOf(one)
      const isPicture =
        backgroundImage !== 'none' || /^(img|video|canvas|path|rect|circle)$/i.test(one.tagName)
      const [red, green, blue, alpha] = inkOf(backgroundColor)
      const ink: Ink = [red, green, blue, alpha * showing(one, element)]
      if (at < place) {
        if ((isPicture || ink[3] > 0.03) && showing(one) > 0.03) return
        continue
      }
      if (isPicture) return
      if (ink[3] > 0) layers.push(ink)
      if (ink[3] > 0.97) return layers.reduceRight((ground, layer) => over(layer, ground))
    }
  }

  const everything = document.createElement('style')
  everything.textContent = ':root:root * {pointer-events: auto !important}'
  document.head.append(everything)
  const faults = new Map<string, string>()
  const seen = new Set<Element>()
  const range = document.createRange()
  const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT)
  while (walker.nextNode()) {
    const text = walker.currentNode.textContent ?? ''
    const element = walker.currentNode.parentElement!
    if (!/[\p{L}\p{N}]/u.test(text) || seen.has(element)) continue
    // What is switched off, and what says again what stands beside it, may stand back.
    if (element.closest('svg, style, script, [aria-disabled=true], :disabled, [aria-hidden=true]'))
      continue
    seen.add(element)
    range.selectNodeContents(walker.currentNode)
    const box = range.getClientRects()[0]
    if (!box || box.width < 2 || box.bottom < 0 || box.top > innerHeight) continue
    const ground = groundOf(element, (box.left + box.right) / 2, (box.top + box.bottom) / 2)
    if (!ground) continue
    const {color, fontSize, fontWeight} = styleOf(element)
    const [red, green, blue, alpha] = inkOf(color)
    // At its usual size: the phone may show it larger.
    const grown = Number.parseFloat(styleOf(element).getPropertyValue('text-size-adjust')) || 100
    const size = (100 * Number.parseFloat(fontSize)) / grown
    const share = alpha * showing(element)
    if (share < 0.03) continue
    const ink = over([red, green, blue, share], ground)
    const found = contrast(ink, ground)
    const isLarge = size >= 24 || (size >= 18.5 && Number(fontWeight) >= 700)
    const isBehind = element.closest('[role=tab][aria-selected=false]') !== null
    const colors = [ink, ground].map(hexOf)
    const isEnough = isLarge || isBehind || colors.some(color => OWN.includes(color))
    const short = text.replace(/\s+/g, ' ').trim().slice(0, 40)
    if (size < smallest - 0.01) faults.set(`size ${size}`, `“${short}” is ${size} points high`)
    if (found < (isEnough ? 3 : 4.5) - 0.05) {
      const pair = colors.join(' on ')
      faults.set(pair, `“${short}” can’t be read: ${pair} is ${found.toFixed(1)} to 1`)
    }
  }
  everything.remove()
  return [...faults.values()]
}
