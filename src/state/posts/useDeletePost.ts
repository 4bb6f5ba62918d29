/*
 * Asks the reader before a post is deleted, and offers to end the sale of the product or service
 * that the post announces. What is on sale is read from the cache, the answer decides which steps
 * run, and the sale ends before the post goes. Afterwards the cached lists are refreshed and the
 * reader leaves the thread if it was that post's own.
 */
import {useLingui} from '@lingui/react/macro'
import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import {AtUri} from '@/atproto/ids/at-uri'
import type {PostView} from '@/atproto/lexicon/feed'
import type {Service} from '@/lib/bookings/api/services/record'
import {archiveService} from '@/lib/bookings/api/services/services'
import {isCancelledError} from '@/lib/errors/kinds'
import {updateProduct} from '@/lib/shop/api/products'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {logger} from '@/logger'
import {knownPostService} from '@/state/bookings/queries/services/by-post'
import {KEYS_OF_SERVICE} from '@/state/bookings/queries/services/services'
import {usePostDeleteMutation} from '@/state/posts/queries/delete'
import {navigationRef} from '@/state/shell/navigation/ref'
import {showNotice} from '@/state/shell/notices'
import {getCurrentRoute} from '@/state/shell/routes/state'
import * as Toast from '@/state/shell/toasts'
import {productByPostKey} from '@/state/shop/queries/product-by-post'
import {PRODUCT_LISTS} from '@/state/shop/queries/products'
import {refresh} from '@/state/trade/queries/hooks'

/** The deleted post's own thread is left. */
function leaveThread({author, uri}: PostView) {
  const {name, params} = getCurrentRoute(navigationRef.getRootState())
  const at = params as {name: string; rkey: string} | undefined
  // The route may name the author by handle or by did, so both are compared. The record key alone
  // would not do, as it says nothing of whose post it is.
  const isItsOwn =
    name === 'PostThread' &&
    at?.rkey === new AtUri(uri).rkey &&
    [author.handle, author.did].includes(at.name)
  if (isItsOwn && navigationRef.canGoBack()) navigationRef.goBack()
}

/**
 * The three fields that products and services share and that decide whether a post announces one.
 */
type Sold = Pick<CommerceProduct | Service, 'status' | 'sellerDid' | 'postUri'>

/** What somebody still sells with an own post, as the post itself shows it, and how that ends. */
function findSold(queryClient: QueryClient, {uri, author}: PostView) {
  // One that only leads to a thing says nothing of whether that is sold on.
  const isAnnounced = ({status, sellerDid, postUri}: Sold) =>
    status === 'active' && sellerDid === author.did && postUri === uri
  // Reads only what is already loaded and sends no request. A thing that is not in the cache is
  // not mentioned, and the plain question is asked.
  const product = queryClient.getQueryData<CommerceProduct | null>(productByPostKey(uri))
  if (product && isAnnounced(product)) {
    const {id, title} = product
    return {title, end: () => updateProduct(id, {status: 'archived'})}
  }
  // Reached only when no announced product was found, so a product goes before a service.
  const service = knownPostService(queryClient, uri)
  if (service && isAnnounced(service)) {
    const {id, title} = service
    return {title, end: () => archiveService(id)}
  }
}

/** Gives what asks, and then deletes one's own post. */
export function useDeletePost(post: PostView) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const {mutateAsync: deletePost} = usePostDeleteMutation()
  return async () => {
    // Taken before the question, so the thing named in the notice is the very one that is ended.
    const sold = findSold(queryClient, post)
    const gone = t`It will be gone for everybody, and can’t be brought back.`
    const thing = sold?.title
    const answer = await showNotice({
      title: t`Delete this post?`,
      body: thing ? `${gone} ${t`“${thing}” stays on sale, unless you stop that, too.`}` : gone,
      actions: [
        ...(sold
          ? [{key: 'end', label: t`Delete, and stop selling it`, tone: 'strong'} as const]
          : []),
        {key: 'delete', label: t`Delete`, tone: sold ? undefined : 'strong'},
        {key: 'keep', label: t`Keep it`},
      ],
    })
    // Any other answer, such as "keep", leaves everything as it was.
    if (answer !== 'delete' && answer !== 'end') return
    try {
      // First what could still be ordered.
      if (answer === 'end') {
        // If this fails, the `catch` below is next and the post stays, so nothing is left on sale
        // without its post.
        await sold?.end()
        // Not awaited: the deletion need not wait until the lists have loaded.
        void refresh(queryClient, [...PRODUCT_LISTS, ...KEYS_OF_SERVICE])
      }
      await deletePost({uri: post.uri})
      Toast.show(t`Post deleted`)
      // Only after the deletion, so a failure leaves the reader where they were.
      leaveThread(post)
    } catch (error) {
      // A cancelled request is neither logged nor shown as an error.
      if (isCancelledError(error)) return
      logger.error('Failed to delete post', {message: error})
      Toast.showError(error)
    }
  }
}
