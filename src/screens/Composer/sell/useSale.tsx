/*
 * Publishes a post and its listing as one sale, and keeps what is left to do when the post is out
 * but the product is not on sale. `sell` takes what is written at `at`, checks the shop's
 * currency, binds the steps to the account and the abort signal, and runs them through the stored
 * sale. An unfinished sale is left in `rest`, which `tellOut` starts later; `discard` takes back a
 * sale whose post is given up. So `tellOut` belongs after a `sell` that resolved.
 */
import {useLingui} from '@lingui/react/macro'
import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import {useRef, useState} from 'react'
import type {Agent} from '@/atproto/agent'
import {AtUri} from '@/atproto/ids/at-uri'
import * as Toast from '@/components/Toast'
import {useIsHere} from '@/components/useIsHere'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {
  createProduct,
  deleteProduct,
  linkProductPost,
  updateProduct,
} from '@/lib/api/mirvak/commerce/products'
import {getStoreProfile} from '@/lib/api/mirvak/commerce/store'
import {uploadProductImage} from '@/lib/api/mirvak/commerce/uploads'
import {AbortError, isCancelledError} from '@/lib/errors/kinds'
import {cleanError} from '@/lib/errors/texts'
import {problemOfRefusal} from '@/lib/listings/rules'
import {sellerCurrency} from '@/lib/listings/seller-currency'
import {logger} from '@/logger'
import type {SaleSteps} from '@/state/composer/listing/sale'
import {saleOf, takeSale} from '@/state/composer/listing/sales'
import {type Thing, thingOf} from '@/state/composer/listing/thing'
import {listingPictures} from '@/state/composer/pictures'
import {change, getWritten, type Written} from '@/state/composer/written'
import {refresh} from '@/state/queries/commerce/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/queries/commerce/keys'
import {useAgent} from '@/state/session'
import {currentAccount} from '@/state/session/current-account'
import {tellPosted} from '../tell-posted'
import type {Refusal} from './SellPanel'

type Send = () => Promise<string[]>

/**
 * Narrows a thing to the fields the product calls take. Any kind other than the two product kinds
 * throws, before a request is made.
 */
function productOf(thing: Thing) {
  if (thing.kind === 'product' || thing.kind === 'product link') return thing.fields
  throw new Error('Services have no shop yet')
}

/** What the market keeps of the thing. */
const shop: Pick<SaleSteps<Thing>, 'create' | 'update' | 'remove' | 'putOnSale'> = {
  // A product begins as a draft and becomes active only through `putOnSale`, so it can exist
  // before its post does.
  create: async (thing, requestKey) =>
    (await createProduct({...productOf(thing), status: 'draft', requestKey})).id,
  update: (id, thing) => updateProduct(id, productOf(thing)),
  remove: id => deleteProduct(id),
  putOnSale: id => updateProduct(id, {status: 'active'}),
}

/** Whose shop it is, and whether it is still wanted. */
interface Seller {
  /** Fails once another account is there: the backend would take the rest for that one's. */
  checkAccount: () => void
  /** Fails once it was stopped, too. */
  checkWanted: () => void
  signal: AbortSignal
}

/**
 * `did` is fixed when the sale starts and compared with the current account at each check, so
 * signing out fails it as well as changing to another account.
 */
function sellerOf(did: string, signal: AbortSignal): Seller {
  const checkAccount = () => {
    if (currentAccount.get()?.did !== did) throw new AbortError('The account was changed')
  }
  const checkWanted = () => {
    checkAccount()
    if (signal.aborted) throw new AbortError('Stopped')
  }
  return {checkAccount, checkWanted, signal}
}

/**
 * `sell` calls this only when there is a listing, which `listing!` relies on. Pictures and
 * description come from the first post alone; later posts of the thread add nothing to the
 * product.
 */
function stepsOf(
  agent: Agent,
  {state, listing, title = ''}: Written,
  {checkAccount, checkWanted, signal}: Seller,
  send: Send,
) {
  const first = state.thread.posts[0]!
  const steps: SaleSteps<Thing> = {
    ...shop,
    media: first.embed.media,
    async upload() {
      // A listing of kind `link` uploads no pictures.
      if (listing!.kind === 'link') return []
      // The check runs before each picture, so a stop between two uploads keeps the next one from
      // starting.
      const {images} = await listingPictures(first, async (uri, file) => {
        checkWanted()
        return uploadProductImage(uri, {...file, signal})
      })
      // The last upload may have taken a while; without this check a stop during it would go
      // unnoticed here.
      checkWanted()
      return images
    },
    describe: images => thingOf(listing!, {title, description: first.richtext.text, images}),
    async publish() {
      checkWanted()
      return send()
    },
    // From here on the post is out, so a stop no longer counts and only the account is checked. It
    // is checked again after the post is read, because the account can change during that wait.
    async link(id, postUri) {
      checkAccount()
      const {host, rkey} = new AtUri(postUri)
      const {cid} = await agent.getPost({repo: host, rkey})
      checkAccount()
      await linkProductPost(id, {postUri, postCid: cid})
    },
    async putOnSale(id, thing) {
      checkAccount()
      await shop.putOnSale(id, thing)
    },
  }
  return steps
}

/**
 * An answer younger than 120,000 ms, two minutes, comes from the cache; otherwise the backend is
 * asked. The key holds `did`, so accounts don't share an entry.
 */
const readStore = (queryClient: QueryClient, did: string) =>
  queryClient.fetchQuery({
    queryKey: [KEYS.storeProfile, did],
    queryFn: () => getStoreProfile(did),
    staleTime: 120_000,
  })

/** Publishes a post together with what it sells. */
export function useSale(at: string) {
  const {t} = useLingui()
  const agent = useAgent()
  const queryClient = useQueryClient()
  const isHere = useIsHere()
  const [refusal, setRefusal] = useState<Refusal>()
  /** Goes on with a sale whose post is out, and tells how it ends. */
  const rest = useRef<() => void>(undefined)

  /** The currency may have come, or changed, after the price was typed. */
  const checkCurrency = async ({listing}: Written) => {
    if (listing?.kind === 'link') return
    const currency = sellerCurrency(await readStore(queryClient, agent.assertDid))
    if (currency === listing?.currency) return
    // The listing is corrected before the error is thrown. If 9 was typed as MAD and the shop
    // sells in EUR, the listing becomes 9 EUR and this attempt ends; the next one finds both equal
    // and goes on. Building on `now` keeps edits made while the store was read.
    change(at, now => ({listing: now.listing && {...now.listing, currency}}))
    throw new Error(t`Your shop sells in ${currency}. Please check the price.`)
  }

  const sell = async (send: Send, signal: AbortSignal): Promise<string[]> => {
    const written = getWritten(at)
    if (!written?.listing) return send()
    setRefusal(undefined)
    const seller = sellerOf(agent.assertDid, signal)
    await checkCurrency(written)
    // Reading the store was a wait, in which the sale may have been stopped or the account
    // changed.
    seller.checkWanted()
    // `go` and `steps` are held by the functions below, so going on later uses the same sale
    // although `takeSale(at)` has been called by then.
    const {sell: go} = saleOf(at)
    const steps = stepsOf(agent, written, seller, send)
    const run = async () => {
      const result = await go(steps)
      // The key of the query that finds a product by its post; the first address of the thread is
      // the one used.
      const post = ['product-by-post', result.uris[0]]
      refresh(queryClient, [KEYS.sellerProducts, KEYS.productSearch, KEYS.storeProfile, post])
      return result
    }
    // Runs the same steps again for a post that is out. Success calls `tellDone`, a cancellation
    // ends it silently, and any other outcome shows a toast whose button comes back here.
    const goOn = async (tellDone: () => void) => {
      const {isOnSale, error} = await run()
      if (isCancelledError(error)) return
      if (isOnSale) tellDone()
      else tellUnfinished(error)
    }
    const tellOnSale = () => Toast.show(t`It is on sale`, {type: 'success'})
    const tellUnfinished = (error: unknown) => {
      logger.warn('composer: the post is out, its sale is not finished', {safeMessage: error})
      Toast.show(
        <Toast.Outer>
          <Toast.Icon />
          <Toast.Text>{t`Your post is out. What it sells is not on sale yet.`}</Toast.Text>
          <Toast.Action label={t`Put it on sale`} onPress={() => void goOn(tellOnSale)}>
            {t`Go on`}
          </Toast.Action>
        </Toast.Outer>,
        {type: 'warning', duration: 15_000},
      )
    }
    try {
      const {uris, isOnSale} = await run()
      // An answer that was lost asks nothing of its seller: it is tried once more behind the scenes.
      rest.current = isOnSale ? undefined : () => void goOn(() => tellPosted(uris[0]!))
      // Reached only when the run resolved. After a throw the sale stays under `at` for the next
      // attempt.
      takeSale(at)
      return uris
    } catch (error) {
      // Only an answer with status 400 whose message `problemOfRefusal` knows becomes a refusal
      // shown at the listing. Everything else, or a refusal that comes when the screen is no
      // longer there, is thrown on unchanged.
      const problem =
        error instanceof MirvakApiError && error.status === 400
          ? problemOfRefusal(error.message)
          : undefined
      if (!problem || !isHere()) throw error
      setRefusal({problem, text: cleanError(error)})
      // Its field says why.
      throw new AbortError('The listing was refused')
    }
  }

  return {
    refusal,
    forgetRefusal: () => setRefusal(undefined),
    sell,
    // With a sale left unfinished, `rest` goes on with it and does the telling itself; otherwise
    // the post is announced directly.
    tellOut: (uri: string) => (rest.current ? rest.current() : tellPosted(uri)),
    /** Nobody sees what was made for a post that does not go out. */
    discard() {
      // Without a sale under `at` the whole chain is skipped, the refresh included. A failure is
      // logged and not shown.
      void takeSale(at)
        ?.discard(shop)
        .then(() => refresh(queryClient, [KEYS.sellerProducts]))
        .catch(error => logger.warn('composer: a listing was not taken back', {safeMessage: error}))
    },
  }
}
