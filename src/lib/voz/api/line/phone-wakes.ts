import {onAppStateChange} from '@/platform/app-state'
import {type Network, onNetworkChange, readNetwork} from '@/platform/network'
import {SIG_LINE_NET_SETTLE_MS} from './measures'

export type Wake = 'front' | 'network'

const guarded = <T>(task: () => T): T | undefined => {
  try {
    return task()
  } catch {
    return
  }
}

const keyOf = ({type, isConnected}: Network) => `${type}|${isConnected}`

/** Tells when the app comes to the front, and when another network has taken over for good. */
export function phoneWakes(callback: (why: Wake) => void, settle = SIG_LINE_NET_SETTLE_MS) {
  let standing: string | undefined
  let pending: {key: string; isUp: boolean} | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  const take = () => {
    const change = pending
    pending = undefined
    if (!change || change.key === standing) return
    standing = change.key
    if (change.isUp) callback('network')
  }
  const front = guarded(() => onAppStateChange(state => state === 'active' && callback('front')))
  const network = guarded(() =>
    onNetworkChange(now => {
      const key = keyOf(now)
      if (standing === undefined) {
        standing = key
        return
      }
      if (key === (pending?.key ?? standing)) return
      pending = {key, isUp: now.isConnected !== false}
      clearTimeout(timer)
      timer = setTimeout(take, settle)
    }),
  )
  // Only changes are told.
  const begin = (now: Network) => {
    standing ??= keyOf(now)
  }
  void guarded(() => readNetwork().then(begin, () => {}))
  return () => {
    clearTimeout(timer)
    guarded(() => front?.remove())
    guarded(() => network?.remove())
  }
}
