import {type RouteName, routeNames, routeOf} from './table'

export type LinkParams = {[name: string]: string}

interface Pattern {
  name: RouteName
  parts: string[]
}

const partsOf = (path: string) => path.split('/').filter(Boolean)
const isParam = (part: string) => part.startsWith(':')

/** Fixed words before parameters: "/feeds/saved" must not be taken for a feed of that name. */
function wordsFirst(a: Pattern, b: Pattern) {
  const at = a.parts.findIndex((part, i) => isParam(part) !== isParam(b.parts[i] ?? ''))
  return at < 0 ? 0 : isParam(a.parts[at]!) ? 1 : -1
}

const patterns = routeNames
  .flatMap(name => [routeOf(name)?.path ?? []].flat().map(path => ({name, parts: partsOf(path)})))
  .sort(wordsFirst)

/** What only the app itself may say when it opens a screen. */
const INSIDE_ONLY = new Set([
  'hideBackButton',
  'island',
  'islandLanding',
  'islandReturns',
  'openVorn',
  'vornContext',
  'vornNonce',
  'vornPrefill',
])

/** Turns an address within the app into the screen that it names. */
export function matchPath(path: string): [RouteName, LinkParams] {
  const [address, query] = path.split('#', 1)[0]!.split(/\?(.*)/s)
  try {
    const parts = partsOf(address!).map(decodeURIComponent)
    const found = patterns.find(
      pattern =>
        pattern.parts.length === parts.length &&
        pattern.parts.every((part, i) => isParam(part) || part === parts[i]),
    )
    if (!found) return ['NotFound', {}]
    const params = Object.fromEntries(
      [...new URLSearchParams(query)].filter(([name]) => !INSIDE_ONLY.has(name)),
    )
    found.parts.forEach((part, i) => {
      if (isParam(part)) params[part.slice(1)] = parts[i]!
    })
    return [found.name, params]
  } catch {
    // A badly encoded address.
    return ['NotFound', {}]
  }
}
