import type {PreviewVars} from '@/lib/web-store/look/vars'

/** Who restyles the page before anything is saved. */
export type Trier = 'look' | 'style'

/** What the page shows beyond what is stored. What was tried last lies on top. */
export function createTries() {
  const tries = new Map<Trier, PreviewVars>()
  const end = (by: Trier) => {
    const vars = tries.get(by)
    tries.delete(by)
    return vars
  }
  const all = (): PreviewVars => Object.assign({}, ...tries.values())
  return {
    all,
    add: (by: Trier, vars: PreviewVars) => void tries.set(by, {...end(by), ...vars}),
    /** It was saved: every page from now on has it by itself. */
    keep: (by: Trier) => void end(by),
    /**
     * What makes the page as it was, over the look that is stored; nothing where nothing was tried. A page
     * can be told a new value, but not to forget one: `isWhole` tells whether that is enough.
     */
    takeBack(by: Trier, stored: PreviewVars) {
      const tried = end(by)
      if (!tried) return undefined
      const vars = {...stored, ...all()}
      return {vars, isWhole: Object.keys(tried).every(name => name in vars)}
    },
  }
}
