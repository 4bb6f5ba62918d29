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

export const useSetThreadMute = () => setThreadMute

/** What was last set here, else what the post at hand says. */
export const useIsThreadMuted = (rootUri: string, fallback: boolean) =>
  mutes.useValue(now => now[rootUri]) ?? fallback

export function useThreadMuteMutation() {
  const agent = useAgent()
  return ({uri}: {uri: string}) => agent.callSurely('app.zudi.graph.muteThread', {root: uri})
}

export function useThreadUnmuteMutation() {
  const agent = useAgent()
  return ({uri}: {uri: string}) => agent.callSurely('app.zudi.graph.unmuteThread', {root: uri})
}

/** `[isMuted, mute, unmute]` of the thread that a post stands in. */
export function useThreadMuteMutationQueue(
  post: PostView,
  rootUri: string,
): [isMuted: boolean, mute: Press, unmute: Press] {
  const mute = useThreadMuteMutation()
  const unmute = useThreadUnmuteMutation()
  const setThreadMute = useSetThreadMute()
  const isMuted = useIsThreadMuted(rootUri, Boolean(post.viewer?.threadMuted))

  const press = (muted: boolean) => {
    const initialState = mutes.get()[rootUri] ?? isMuted
    setThreadMute(rootUri, muted)
    return toggle(`mute thread ${rootUri}`, muted, {
      initialState,
      async runMutation(_, wanted) {
        await (wanted ? mute : unmute)({uri: rootUri})
        return wanted
      },
      onSuccess: muted => setThreadMute(rootUri, muted),
    })
  }
  return [isMuted, () => press(true), () => press(false)]
}
