import type {PostView} from '@/atproto/lexicon/feed'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {toggle} from '@/state/cache/toggle'
import {useAgent} from '@/state/session'

type Press = () => Promise<boolean>

/** Threads muted or unmuted in this run, by their root: the posts at hand don't tell. */
const mutes = createStore<Record<string, boolean>>({})

registerAccountReset('thread mutes', () => mutes.set({}))

const setThreadMute = (rootUri: string, muted: boolean) =>
  mutes.set(now => ({...now, [rootUri]: muted}))

/** `[isMuted, mute, unmute]` of the thread that a post stands in. */
export function useThreadMuteMutationQueue(
  post: PostView,
  rootUri: string,
): [isMuted: boolean, mute: Press, unmute: Press] {
  const agent = useAgent()
  const isMuted = mutes.useValue(now => now[rootUri]) ?? Boolean(post.viewer?.threadMuted)

  const press = (muted: boolean) => {
    const initialState = mutes.get()[rootUri] ?? isMuted
    setThreadMute(rootUri, muted)
    return toggle(`mute thread ${rootUri}`, muted, {
      initialState,
      async runMutation(_, wanted) {
        const method = wanted ? 'app.zudi.graph.muteThread' : 'app.zudi.graph.unmuteThread'
        await agent.call(method, {root: rootUri})
        return wanted
      },
      onSuccess: muted => setThreadMute(rootUri, muted),
    })
  }
  return [isMuted, () => press(true), () => press(false)]
}
