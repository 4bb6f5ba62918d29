import type {Agent} from '@/atproto/agent'
import {AtUri} from '@/atproto/ids/at-uri'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {uploadProductImage} from '@/lib/api/mirvak/pictures'
import {patchServiceArchetype} from '@/lib/bookings/api/archetype'
import {
  archiveService,
  createService,
  linkServicePost,
  updateService,
} from '@/lib/bookings/api/services/services'
import {bringsPeople, type ComposerListing} from '@/lib/composer/listing/listing'
import {type Thing, thingOf} from '@/lib/composer/listing/thing'
import {AbortError, isNetworkError, kindOf} from '@/lib/errors/kinds'
import {createProduct, deleteProduct, linkProductPost, updateProduct} from '@/lib/shop/api/products'
import {updateStoreProfile} from '@/lib/shop/api/store'
import {deleteDigitalAsset, listDigitalAssets, uploadDigitalAsset} from '@/lib/trade/api/uploads'
import {opensShop} from '@/state/age/dob-gate'
import {entrust} from '@/state/bookings/entrust'
import {tellsStreet} from '@/state/bookings/street'
import {currentAccount} from '@/state/session/current-account'
import {becomeSeller} from '@/state/shell/preferences/seller-record'
import {listingPictures} from '../pictures'
import type {Written} from '../written'
import type {SaleSteps} from './sale'

export type Send = () => Promise<string[]>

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
export const shop: Pick<SaleSteps<Thing>, 'create' | 'update' | 'remove' | 'putOnSale'> = {
  async create(thing, requestKey) {
    const asDraft = {status: 'draft', requestKey} as const
    if (thing.kind === 'product' || thing.kind === 'product link') {
      const {id} = await opensShop(getMirvakApiClient(), () =>
        createProduct({...thing.fields, ...asDraft}),
      )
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
  async putOnSale(id, thing) {
    if (!isService(thing)) return updateProduct(id, {status: 'active'})
    await updateService(id, {status: 'active'})
    if (thing.kind === 'service') await entrust(id)
  },
}

/** Whoever comes for it finds the way. A street that the shop doesn't take keeps nothing from being sold. */
async function tellStreet(listing: ComposerListing, checkAccount: () => void) {
  const {street = '', projectId} = listing
  const address = street.trim()
  if (!address || !bringsPeople(listing)) return
  try {
    if (await tellsStreet(currentAccount.get()?.did ?? '', projectId)) return
    checkAccount()
    await updateStoreProfile({address, projectId})
  } catch (error) {
    if (kindOf(error) !== 'refused') throw error
  }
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

export function sellerOf(did: string, signal: AbortSignal): Seller {
  const checkAccount = () => {
    if (currentAccount.get()?.did !== did) throw new AbortError('The account was changed')
  }
  const checkWanted = () => {
    checkAccount()
    if (signal.aborted) throw new AbortError('Stopped')
  }
  return {checkAccount, checkWanted, signal}
}

export function stepsOf(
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
      await tellStreet(listing!, checkAccount)
      checkAccount()
      await shop.putOnSale(id, thing)
      // Whoever sells without having opened a shop looks for what is ordered, too.
      if (listing!.kind !== 'link') becomeSeller()
    },
  }
  return steps
}
