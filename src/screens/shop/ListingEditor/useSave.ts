import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import {PLACED, useOnce} from '@/base/useOnce'
import * as Toast from '@/components/Toast'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {textOf} from '@/lib/errors/texts'
import {
  isPublicStatus,
  listingCurrency,
  listingInput,
  listingProblems,
  listingUpdate,
  type SaveMode,
  statusFor,
} from '@/lib/shop/listings/form'
import {problemOfRefusal, shopCurrencyOf} from '@/lib/shop/listings/rules'
import {sellerCurrency} from '@/lib/shop/listings/seller-currency'
import type {CommerceProduct, ProductStatus, StoreProfile} from '@/lib/trade/api/types'
import {useIsPicking} from '@/platform/picking'
import {usePushPrePrompt} from '@/state/notifications/push/usePushPrePrompt'
import {useSession} from '@/state/session'
import {useListingAutoPost} from '@/state/shop/listing-post/auto-post'
import {PRODUCT_BY_POST} from '@/state/shop/queries/product-by-post'
import {
  PRODUCT,
  useMakeProduct,
  useSaveVariantsMutation,
  useUpdateProductMutation,
} from '@/state/shop/queries/products'
import {useStoreProfileQuery} from '@/state/shop/queries/store'
import {useHomeCountry} from '@/state/shop/seller/home-country'
import type {Variants} from '@/state/shop/seller/useVariants'
import {refresh} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import type {ListingEditor} from './editor-state'

/** Of a new price. */
const currencyFor = (
  store: StoreProfile | undefined,
  home: string | null | undefined,
  product?: CommerceProduct,
) => listingCurrency(shopCurrencyOf(store), product) ?? sellerCurrency(store, home)

interface Options {
  editor: ListingEditor
  product?: CommerceProduct
  projectId?: string
  variants: Variants
  scrollToTop: () => void
  /** The page has done its work. */
  leave: () => void
}

/** Saves a listing, and goes on to what follows from it: its variants, its post, the way back. */
export function useSave({editor, product, projectId, variants, scrollToTop, leave}: Options) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const {currentAccount} = useSession()
  const store = useStoreProfileQuery(currentAccount?.did ?? '')
  const home = useHomeCountry(store.data)
  const make = useMakeProduct()
  const update = useUpdateProductMutation()
  const saveVariants = useSaveVariantsMutation()
  const posts = useListingAutoPost()
  const announce = useAnnounce(product, posts)
  const offerPush = usePushPrePrompt()
  const isPicking = useIsPicking()
  const {isBusy, once} = useOnce()
  const [mode, setMode] = useState<SaveMode>()
  const [failure, setFailure] = useState<string>()

  const write = async (status: ProductStatus) => {
    const {form, isStockTouched} = editor.now.get()
    // Whoever asked for it already is joined, and a failure is one of this save.
    const profile =
      store.data ?? (await store.refetch({cancelRefetch: false, throwOnError: true})).data
    const currency = currencyFor(profile, home, product)
    const input = {...listingInput(form, {currency, status}), currency}
    if (!product) return make({...input, ...(projectId && {projectId})})
    const changes = listingUpdate(input, {form, product, isStockTouched})
    const saved = await update.mutateAsync({productId: product.id, input: changes})
    const rows = await variants.toSave()
    if (rows) await saveVariants.mutateAsync({productId: product.id, variants: rows})
    return saved
  }

  const submit = async (wanted: SaveMode) => {
    const {form, uploading} = editor.now.get()
    if (isPicking || uploading.length) {
      return Toast.show(t`The photos are still on their way.`)
    }
    const status = statusFor(wanted, variants.stock ?? form.stock, product?.status)
    const needs = isPublicStatus(status) ? 'publish' : 'draft'
    const problems = listingProblems(form, needs, currencyFor(store.data, home, product))
    editor.show(problems)
    if (problems.length) return scrollToTop()
    setMode(wanted)
    setFailure(undefined)
    try {
      const saved = await write(status)
      // The store tells how many things it has.
      refresh(queryClient, [KEYS.productSearch, KEYS.storeProfile])
      announce(saved)
      const told = {
        publish: t`It is on sale`,
        draft: t`Saved as a draft`,
        save: t`Your changes are saved`,
      }
      Toast.show(told[wanted], {type: 'success'})
      if (status === 'active') void offerPush()
      leave()
      return PLACED
    } catch (error) {
      const isRefusal = error instanceof MirvakApiError && error.status === 400
      const problem = isRefusal ? problemOfRefusal(error.message) : undefined
      if (problem) {
        editor.show([problem])
        scrollToTop()
      } else setFailure(textOf(error, t`The listing could not be saved. Please try again.`))
    }
  }

  return {
    /** The mode that is on its way. */
    busy: isBusy ? mode : undefined,
    failure,
    currency: currencyFor(store.data, home, product),
    posts,
    submit: (wanted: SaveMode) => once(() => submit(wanted)),
  }
}

/** Has a post tell of what everybody can see from now on, and keeps the one that does in step. */
function useAnnounce(
  before: CommerceProduct | undefined,
  posts: ReturnType<typeof useListingAutoPost>,
) {
  const queryClient = useQueryClient()
  const {autoPost, publishListingPost, syncListingPost} = posts
  return (saved: CommerceProduct) => {
    if (!isPublicStatus(saved.status)) return
    const {id, title, description, price, currency, images} = saved
    const listing = {
      kind: 'product' as const,
      listingId: id,
      title,
      description,
      price,
      currency,
      images,
    }
    const postUri = saved.postUri ?? before?.postUri
    if (postUri) {
      const mediaChanged = JSON.stringify(images) !== JSON.stringify(before?.images)
      return void syncListingPost({...listing, postUri, mediaChanged})
    }
    const wasPublic = before !== undefined && isPublicStatus(before.status)
    if (wasPublic || !autoPost) return
    void publishListingPost(listing).then(isOut => {
      if (isOut) refresh(queryClient, [PRODUCT, KEYS.sellerProducts, PRODUCT_BY_POST])
    })
  }
}
