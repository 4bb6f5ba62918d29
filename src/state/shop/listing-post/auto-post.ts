import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useState} from 'react'
import type {StrongRef} from '@/atproto/lexicon/repo'
import {getOwnService, linkServicePost} from '@/lib/bookings/api/services/services'
import {getProduct, linkProductPost} from '@/lib/shop/api/products'
import {logger} from '@/logger'
import * as persisted from '@/state/persisted'
import {useAgent, useSession} from '@/state/session'
import {isGone} from '@/state/trade/queries/sure'
import {
  deleteListingPost,
  type ListingToPost,
  updateListingPost,
  writeListingPost,
} from './postListing'

const KEY = 'commerceAutoPost'

const isOn = (did = '') => persisted.get(KEY)?.[did] ?? true

/** Whether a post announces what the account newly offers. It is on until somebody turns it off. */
export function useCommerceAutoPost() {
  const did = useSession().currentAccount?.did
  const [value, setValue] = useState(() => isOn(did))
  useEffect(() => {
    const read = () => setValue(isOn(did))
    read()
    return persisted.onUpdate(KEY, read)
  }, [did])
  const set = (next: boolean) => {
    setValue(next)
    if (did) void persisted.write(KEY, {...persisted.get(KEY), [did]: next})
  }
  return [value, set] as const
}

/** By these the backend finds a listing by its post. */
const LINKS = {product: linkProductPost, service: linkServicePost}

type Linked = ListingToPost & {kind: keyof typeof LINKS}

const link = ({kind, listingId}: Linked, {uri, cid}: StrongRef) =>
  LINKS[kind](listingId, {postUri: uri, postCid: cid})

/** What its post tells, as the listing stands now. */
async function readListing({kind, listingId, currency: usual}: Linked): Promise<Linked> {
  const listing = await (kind === 'product' ? getProduct(listingId) : getOwnService(listingId))
  const {title, description, price, currency = usual, images} = listing
  return {kind, listingId, title, description, price: price ?? 0, currency, images}
}

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

const warn = (what: string, error: unknown) =>
  logger.warn(`listingAutoPost: ${what}`, {
    safeMessage: error instanceof Error ? error.message : String(error),
  })

/** Writes the posts of listings and keeps them in step. None of it fails to its caller. */
export function useListingAutoPost() {
  const {t, i18n} = useLingui()
  const agent = useAgent()
  const queryClient = useQueryClient()
  const [autoPost, setAutoPost] = useCommerceAutoPost()
  const _ = i18n._.bind(i18n)

  /** Whoever corrected or deleted the listing while its post was being written could not tell that to the post. */
  const catchUp = async (listing: Linked, postUri: string, linked: Promise<unknown>) => {
    const reading = readListing(listing)
    const gone = await Promise.all([isGone(linked), isGone(reading)])
    if (gone.includes(true)) {
      await deleteListingPost(agent, queryClient, {...listing, postUri})
      return false
    }
    const now = await reading
    const mediaChanged = !isSame(now.images, listing.images)
    const {title, description, price, currency} = listing
    const told = {title, description, price, currency}
    const isOld = mediaChanged || !isSame({...now, ...told}, now)
    if (isOld) await syncListingPost({...now, postUri, mediaChanged})
    return true
  }

  /** Gives whether the post is out. Whoever calls it decides whether there should be one. */
  const publishListingPost = async (listing: Linked): Promise<boolean> => {
    let post: StrongRef
    try {
      post = await writeListingPost(agent, queryClient, {...listing, _})
    } catch (error) {
      warn('could not write the listing post', error)
      return false
    }
    const linked = link(listing, post)
    await linked.catch(error => warn('post written but not linked', error))
    return catchUp(listing, post.uri, linked).catch(error => {
      warn('the listing was not read again', error)
      return true
    })
  }

  const syncListingPost = async (
    listing: Linked & {postUri?: string; mediaChanged?: boolean},
  ): Promise<void> => {
    const {postUri} = listing
    if (!postUri) return
    try {
      const post = await updateListingPost(agent, {...listing, postUri, _})
      if (post) await link(listing, post)
    } catch (error) {
      warn('could not update the listing post', error)
    }
  }

  const toggleLabel = t`Announce it with a post`
  return {autoPost, setAutoPost, toggleLabel, publishListingPost, syncListingPost}
}
