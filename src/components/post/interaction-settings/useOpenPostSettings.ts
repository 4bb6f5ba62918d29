import {useRef} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import {useGlobalDialogsControlContext} from '@/components/Dialog/global'
import {timeout} from '@/lib/async/wait'
import {usePostThreadContext} from '@/state/queries/usePostThread/context'
import {usePrefetchPostInteractionSettings} from './usePrefetchPostInteractionSettings'

/** No longer than this do the settings wait for what they show. */
const WAIT = 200

/** The first post of the thread, which says who may reply anywhere in it. */
const rootUriOf = ({uri, record}: PostView) =>
  (isType(record, 'app.zudi.feed.post') && record.reply?.root?.uri) || uri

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
