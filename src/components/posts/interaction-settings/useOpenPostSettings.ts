import {useRef} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'
import {useGlobalDialogsControlContext} from '@/components/Dialog/global'
import {timeout} from '@/lib/async/wait'
import {rootUriOf} from '@/lib/records/post'
import {usePostThreadContext} from '@/state/posts/queries/thread/context'
import {usePrefetchPostInteractionSettings} from './usePrefetchPostInteractionSettings'

/** No longer than this do the settings wait for what they show. */
const WAIT = 200

/** Opens who may reply to the user's own post, and quote it. `prepare` as the finger goes down. */
export function useOpenPostSettings(post: PostView) {
  const settings = useGlobalDialogsControlContext().postSettingsDialogControl
  const thread = usePostThreadContext()
  const about = {postUri: post.uri, rootPostUri: rootUriOf(post)}
  const prefetch = usePrefetchPostInteractionSettings(about)
  const ready = useRef(Promise.resolve())
  return {
    prepare() {
      ready.current = prefetch()
    },
    async open() {
      await Promise.race([ready.current, timeout(WAIT)])
      settings.open({...about, initialThreadgateView: post.threadgate, thread})
    },
  }
}
