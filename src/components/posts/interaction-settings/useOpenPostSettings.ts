import {useRef} from 'react'
import type {PostView, ThreadgateView} from '@/atproto/lexicon/feed'
import {useGlobalDialogsControlContext} from '@/components/Dialog/global'
import {timeout} from '@/lib/async/wait'
import {rootUriOf} from '@/lib/records/post'
import {
  type PostThreadContextType,
  usePostThreadContext,
} from '@/state/posts/queries/thread/context'
import {usePrefetchPostInteractionSettings} from '@/state/posts/queries/usePrefetchPostInteractionSettings'

/** Whose replies and quotes are to be settled, and the open thread that is to show it. */
export interface PostSettingsRequest {
  postUri: string
  rootPostUri: string
  initialThreadgateView?: ThreadgateView
  thread?: PostThreadContextType
}

declare module '@/components/Dialog/global' {
  interface DialogRequests {
    postSettings: PostSettingsRequest
  }
}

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
