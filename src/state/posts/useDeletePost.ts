import {useLingui} from '@lingui/react/macro'
import {AtUri} from '@/atproto/ids/at-uri'
import type {PostView} from '@/atproto/lexicon/feed'
import {isCancelledError} from '@/lib/errors/kinds'
import {logger} from '@/logger'
import {usePostDeleteMutation} from '@/state/posts/queries/delete'
import {navigationRef} from '@/state/shell/navigation/ref'
import {showNotice} from '@/state/shell/notices'
import {getCurrentRoute} from '@/state/shell/routes/state'
import * as Toast from '@/state/shell/toasts'

/** The deleted post's own thread is left. */
function leaveThread({author, uri}: PostView) {
  const {name, params} = getCurrentRoute(navigationRef.getRootState())
  const at = params as {name: string; rkey: string} | undefined
  const isItsOwn =
    name === 'PostThread' &&
    at?.rkey === new AtUri(uri).rkey &&
    [author.handle, author.did].includes(at.name)
  if (isItsOwn && navigationRef.canGoBack()) navigationRef.goBack()
}

/** Gives what asks, and then deletes one's own post. */
export function useDeletePost(post: PostView) {
  const {t} = useLingui()
  const {mutateAsync: deletePost} = usePostDeleteMutation()
  return async () => {
    const answer = await showNotice({
      title: t`Delete this post?`,
      body: t`It will be gone for everybody, and can’t be brought back.`,
      actions: [
        {key: 'delete', label: t`Delete`, tone: 'strong'},
        {key: 'keep', label: t`Keep it`},
      ],
    })
    if (answer !== 'delete') return
    try {
      await deletePost({uri: post.uri})
      Toast.show(t`Post deleted`)
      leaveThread(post)
    } catch (error) {
      if (isCancelledError(error)) return
      logger.error('Failed to delete post', {message: error})
      Toast.showError(error)
    }
  }
}
