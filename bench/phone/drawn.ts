import type {Engine} from '../../standin/engine/engine'
import type {Any} from '../../standin/engine/realm'

/** React's mark on a component that has run. */
const PERFORMED_WORK = 1

/** Which components React draws, and what it draws each of them for. */
export class Drawn {
  /** What changed in themselves, and drew what lies within, too. */
  private readonly begun = new Map<string, number>()
  private readonly others = new Map<string, number>()

  /** React tells its developer tools of every drawing; the engine has them before the app is read. */
  watch = (engine: Engine) =>
    engine.define({
      __REACT_DEVTOOLS_GLOBAL_HOOK__: {
        supportsFiber: true,
        inject: () => 1,
        onCommitFiberUnmount: () => undefined,
        onCommitFiberRoot: (_: number, {current}: Any) => this.look(current, current.alternate),
      },
    })

  clear() {
    this.begun.clear()
    this.others.clear()
  }

  /** How many components were drawn. */
  get count() {
    return sumOf(this.begun) + sumOf(this.others)
  }

  /** The most frequent first. */
  told = (most = 30) =>
    [
      ...['drawn by what changed in themselves', ...lines(this.begun, most)],
      ...['drawn with them', ...lines(this.others, most)],
    ].join('\n')

  private look(now: Any, before: Any) {
    const name = nameOf(now.type)
    if (name && now !== before && now.flags & PERFORMED_WORK) this.note(name, now, before)
    if (before && now.child === before.child) return
    for (let child = now.child; child; child = child.sibling) this.look(child, child.alternate)
  }

  private note(name: string, now: Any, before: Any) {
    const own = before ? [...changedHooks(now, before), ...changedContexts(now, before)] : []
    const given = before ? changed(now.memoizedProps, before.memoizedProps) : ['new']
    const why = [...own, ...given].join(', ') || 'nothing changed, but what is around it was drawn'
    const counts = own.length ? this.begun : this.others
    counts.set(`${name}: ${why}`, (counts.get(`${name}: ${why}`) ?? 0) + 1)
  }
}

function lines(counts: Map<string, number>, most: number) {
  const all = [...counts].sort(([, one], [, other]) => other - one)
  const shown = all.slice(0, most).map(([what, count]) => `${String(count).padStart(6)} ${what}`)
  return [...shown, `${String(sumOf(counts)).padStart(6)} in all`]
}

const sumOf = (counts: Map<string, number>) =>
  [...counts.values()].reduce((sum, count) => sum + count, 0)

function nameOf(type: Any) {
  const own = type?.render ?? type?.type ?? type
  return typeof own === 'function' && (type.displayName || own.displayName || own.name || 'Unnamed')
}

const changed = (now: Any, before: Any) =>
  Object.keys({...now, ...before}).filter(key => !Object.is(now?.[key], before?.[key]))

/** Only what can draw a component by itself has a queue. */
function changedHooks(now: Any, before: Any) {
  const found: string[] = []
  let [one, other, at] = [now.memoizedState, before.memoizedState, 1]
  for (; one?.queue !== undefined && other; one = one.next, other = other.next, at++) {
    const isChanged = one.queue && !Object.is(one.memoizedState, other.memoizedState)
    if (isChanged) found.push(`hook ${at} (${change(one.memoizedState, other.memoizedState)})`)
  }
  return found
}

function changedContexts(now: Any, before: Any) {
  const found: string[] = []
  let [one, other] = [now.dependencies?.firstContext, before.dependencies?.firstContext]
  for (; one && other; one = one.next, other = other.next) {
    if (Object.is(one.memoizedValue, other.memoizedValue)) continue
    const name = one.context.displayName ?? 'context'
    found.push(`${name} (${change(one.memoizedValue, other.memoizedValue)})`)
  }
  return found
}

const isRecord = (value: unknown) => typeof value === 'object' && value !== null

/** In a few words: which fields differ, or both values. */
function change(now: Any, before: Any) {
  if (!isRecord(now) || !isRecord(before)) return [before, now].map(short).join(' → ')
  return changed(now, before).slice(0, 6).join(' ') || 'a new record of the same'
}

const short = (value: unknown) =>
  isRecord(value) || typeof value === 'function' ? typeof value : String(value).slice(0, 20)
