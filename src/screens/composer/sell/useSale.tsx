import {useLingui} from '@lingui/react/macro'
import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import {useRef, useState} from 'react'
import type {Agent} from '@/atproto/agent'
import {AtUri} from '@/atproto/ids/at-uri'
import {useIsHere} from '@/base/useIsHere'
import * as Toast from '@/components/Toast'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {uploadProductImage} from '@/lib/api/mirvak/pictures'
import {patchServiceArchetype} from '@/lib/bookings/api/archetype'
import {
  archiveService,
  createService,
  linkServicePost,
  updateService,
} from '@/lib/bookings/api/services/services'
import {type Thing, thingOf} from '@/lib/composer/listing/thing'
import {AbortError, isCancelledError, isNetworkError, kindOf} from '@/lib/errors/kinds'
import {cleanError} from '@/lib/errors/texts'
import {createProduct, deleteProduct, linkProductPost, updateProduct} from '@/lib/shop/api/products'
import {getStoreProfile} from '@/lib/shop/api/store'
import {problemOfRefusal} from '@/lib/shop/listings/rules'
import {hasNoCurrency, sellerCurrency} from '@/lib/shop/listings/seller-currency'
import {deleteDigitalAsset, listDigitalAssets, uploadDigitalAsset} from '@/lib/trade/api/uploads'
import {logger} from '@/logger'
import {QK, SERVICE_LISTS} from '@/state/bookings/queries/services/keys'
import type {SaleSteps} from '@/state/composer/listing/sale'
import {saleOf, takeSale} from '@/state/composer/listing/sales'
import {listingPictures} from '@/state/composer/pictures'
import {change, getWritten, type Written} from '@/state/composer/written'
import {useAgent} from '@/state/session'
import {currentAccount} from '@/state/session/current-account'
import {refresh} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import {tellPosted} from '../tell-posted'
import type {Refusal} from './SellPanel'

type Send = () => Promise<string[]>

/** Nothing goes on sale without the file that its buyers pay for. One that an earlier press sent stays. */
async function keepFile(productId: string, thing: Thing) {
  const file = thing.kind === 'product' ? thing.file : undefined
  if (!file) return
  const kept = await listDigitalAssets(productId)
  if (!kept.some(({fileName}) => fileName === file.fileName)) {
    await uploadDigitalAsset(productId, file)
  }
  for (const {id, fileName} of kept) {
    if (fileName !== file.fileName) await deleteDigitalAsset(productId, id)
  }
}

/** What the market keeps of the thing. */
const shop: Pick<SaleSteps<Thing>, 'create' | 'update' | 'remove' | 'putOnSale'> = {
  async create(thing, requestKey) {
    const asDraft = {status: 'draft', requestKey} as const
    if (thing.kind === 'product' || thing.kind === 'product link') {
      const {id} = await createProduct({...thing.fields, ...asDraft})
      await keepFile(id, thing).catch(async error => {
        if (kindOf(error) === 'refused') await deleteProduct(id)
        throw error
      })
      return id
    }
    const {id} = await createService({...thing.fields, ...asDraft})
    if (thing.kind === 'service') {
      await patchServiceArchetype(id, thing.shape).catch(async error => {
        // The next press makes another one. If this can't be taken away, that press goes on with it.
        if (kindOf(error) === 'refused') await archiveService(id)
        throw error
      })
    }
    return id
  },
  async update(id, thing) {
    if (thing.kind === 'product' || thing.kind === 'product link') {
      await updateProduct(id, thing.fields)
      return keepFile(id, thing)
    }
    await updateService(id, thing.fields)
    if (thing.kind === 'service') await patchServiceArchetype(id, thing.shape)
  },
  remove: (id, thing) => (isService(thing) ? archiveService(id) : deleteProduct(id)),
  putOnSale: (id, thing) =>
    isService(thing)
      ? updateService(id, {status: 'active'})
      : updateProduct(id, {status: 'active'}),
}

const isService = ({kind}: Thing) => kind === 'service' || kind === 'service link'

/** Whose shop it is, and whether it is still wanted. */
interface Seller {
  /** Fails once another account is there: the backend would take the rest for that one's. */
  checkAccount: () => void
  /** Fails once it was stopped, too. */
  checkWanted: () => void
  signal: AbortSignal
}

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
      if (listing!.kind === 'link') return []
      let cut: unknown
      const {images} = await listingPictures(first, async (uri, file) => {
        checkWanted()
        if (cut) throw cut
        return uploadProductImage(uri, {...file, signal}).catch(error => {
          if (isNetworkError(error)) cut = error
          throw error
        })
      })
      checkWanted()
      // One that the shop can't take is left out. Without a network, all of them wait for the next try.
      if (cut) throw cut
      return images
    },
    describe: images => thingOf(listing!, {title, description: first.richtext.text, images}),
    async publish() {
      checkWanted()
      return send()
    },
    async link(id, postUri, thing) {
      checkAccount()
      const {host, rkey} = new AtUri(postUri)
      const {cid} = await agent.getPost({repo: host, rkey})
      checkAccount()
      const link = isService(thing) ? linkServicePost : linkProductPost
      await link(id, {postUri, postCid: cid})
    },
    async putOnSale(id, thing) {
      checkAccount()
      await shop.putOnSale(id, thing)
    },
  }
  return steps
}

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
    const store = await readStore(queryClient, agent.assertDid)
    const currency = sellerCurrency(store)
    if (hasNoCurrency(store) || currency === listing?.currency) return
    change(at, now => ({listing: now.listing && {...now.listing, currency}}))
    throw new Error(t`Your shop sells in ${currency}. Please check the price.`)
  }

  const sell = async (send: Send, signal: AbortSignal): Promise<string[]> => {
    const written = getWritten(at)
    if (!written?.listing) return send()
    setRefusal(undefined)
    const seller = sellerOf(agent.assertDid, signal)
    await checkCurrency(written)
    seller.checkWanted()
    const {sell: go} = saleOf(at)
    const steps = stepsOf(agent, written, seller, send)
    const run = async () => {
      const result = await go(steps)
      const posts = ['product-by-post', 'service-by-post'].map(name => [name, result.uris[0]])
      const lists = [KEYS.sellerProducts, KEYS.productSearch, KEYS.storeProfile, 'services']
      refresh(queryClient, [...lists, ...posts])
      return result
    }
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
            {t`Continue`}
          </Toast.Action>
        </Toast.Outer>,
        {type: 'warning', duration: 15_000},
      )
    }
    try {
      const {uris, isOnSale} = await run()
      // An answer that was lost asks nothing of its seller: it is tried once more behind the scenes.
      rest.current = isOnSale ? undefined : () => void goOn(() => tellPosted(uris[0]!))
      takeSale(at)
      return uris
    } catch (error) {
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
    tellOut: (uri: string) => (rest.current ? rest.current() : tellPosted(uri)),
    /** Nobody sees what was made for a post that does not go out. */
    discard() {
      void takeSale(at)
        ?.discard(shop)
        .then(() =>
          refresh(queryClient, [KEYS.sellerProducts, SERVICE_LISTS, QK.services.summary()]),
        )
        .catch(error => logger.warn('composer: a listing was not taken back', {safeMessage: error}))
    },
  }
}
