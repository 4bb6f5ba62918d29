/*
 * Builds the address of a post's thread and opens it, passing on the data already at hand. An
 * account is addressed by its handle, or by its DID when the handle is invalid.
 */
import {useQueryClient} from '@tanstack/react-query'
import {AtUri} from '@/atproto/ids/at-uri'
import type {PostView} from '@/atproto/lexicon/feed'
import {useFlyIntoThread} from '@/components/thread/useFlyIntoThread'
import {makeProfileLink} from '@/lib/links/makers'
import {isInvalidHandle} from '@/lib/strings/handles'
import {setThreadHandoff} from '@/state/handoffs/thread-handoff'
import {unstableCacheProfileView} from '@/state/queries/profile/unstable'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** By what an account's pages are addressed. */
export const nameOf = ({did, handle}: {did: string; handle: string}) =>
  isInvalidHandle(handle) ? did : handle

export const postHrefOf = ({uri, author}: PostView) =>
  makeProfileLink(author, 'post', new AtUri(uri).rkey)

/** Opens a post's thread, which shows at once what the pressed row already knows. */
export function useOpenPost() {
  const navigation = useNavigationDeduped()
  const queryClient = useQueryClient()
  const fly = useFlyIntoThread()
  // The post and its author are stored before the flight begins, so that they are there when the
  // thread is pushed. The push waits for fly to call back, and fromHome is set only if it reports
  // that the post has flown.
  return (post: PostView) => {
    setThreadHandoff(post)
    unstableCacheProfileView(queryClient, post.author)
    const params = {name: nameOf(post.author), rkey: new AtUri(post.uri).rkey}
    fly(post, flown => navigation.push('PostThread', flown ? {...params, fromHome: true} : params))
  }
}
