import {createLatest} from '@/base/latest'
import {createOnce} from '@/base/once'
import {createStore} from '@/base/store'
import {type BuildWish, readBuilt} from '@/lib/web-store/api/build-storefront'

export interface BuildState {
  phase: 'setup' | 'building' | 'done'
  /** The kinds of the sections that have appeared so far. */
  shown: readonly string[]
  themeId?: string
  storeHandle?: string
  previewUrl?: string
  hasFailed: boolean
  /** How many builds have ended well: each has a preview of its own. */
  count: number
}

const STEP_MS = 300
const START: BuildState = {phase: 'setup', shown: [], hasFailed: false, count: 0}

interface Tools {
  /** Whether what was written may go to the assistant. */
  mayAsk: () => Promise<boolean>
  send: (wish: BuildWish) => Promise<unknown>
}

/** Has a store built, and lets its sections appear one after the other. */
export function createBuild({mayAsk, send}: Tools) {
  const now = createStore(START)
  const change = (part: Partial<BuildState>) => now.set(before => ({...before, ...part}))
  const latest = createLatest()
  let timer: ReturnType<typeof setInterval> | undefined
  const stop = () => clearInterval(timer)

  const reveal = (types: readonly string[], previewUrl?: string) => {
    timer = setInterval(() => {
      const {shown, count} = now.get()
      if (shown.length < types.length) {
        change({shown: types.slice(0, shown.length + 1)})
        return
      }
      stop()
      change({phase: 'done', previewUrl, count: count + 1})
    }, STEP_MS)
  }

  /** From the press on, a second one joins the first. */
  const build = createOnce(async (wish: BuildWish) => {
    const isCurrent = latest.start()
    if (!(await mayAsk()) || !isCurrent()) return
    stop()
    const unknown = {themeId: undefined, storeHandle: undefined, previewUrl: undefined}
    change({phase: 'building', shown: [], hasFailed: false, ...unknown})
    try {
      const {themeId, storeHandle, sectionTypes, previewUrl} = readBuilt(await send(wish))
      if (!isCurrent()) return
      change({themeId, storeHandle})
      reveal(sectionTypes, previewUrl)
    } catch {
      if (isCurrent()) change({phase: 'setup', hasFailed: true})
    }
  })
  return {
    now,
    build,
    /** Nobody waits for it any more. */
    leave() {
      latest.cancel()
      stop()
    },
  }
}
