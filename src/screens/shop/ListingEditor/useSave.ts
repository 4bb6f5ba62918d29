/*
 * Runs the saving of a listing from the tap to the way back. `submit` first checks for photos
 * under way and for problems in the form, then settles the currency, and `write` makes or updates
 * the product. After that come the refresh of cached queries, the post about the listing, a toast
 * and `leave`. The form is read from the editor's store when it is needed, not captured at render.
 * A failure ends up either as a marked problem in the editor or as a sentence in `failure`.
 */
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useRef, useState} from 'react'
import {useStore} from '@/base/store'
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
  movesPrice,
  type SaveMode,
  statusFor,
} from '@/lib/shop/listings/form'
import {problemOfRefusal, shopCurrencyOf} from '@/lib/shop/listings/rules'
import {sellerCurrency} from '@/lib/shop/listings/seller-currency'
import type {CommerceProduct, ProductStatus, StoreProfile} from '@/lib/trade/api/types'
import {useIsPicking} from '@/platform/picking'
import {usePushPrePrompt} from '@/state/notifications/push/usePushPrePrompt'
import {useTellFailure} from '@/state/shell/tell-failure'
import {useListingAutoPost} from '@/state/shop/listing-post/auto-post'
import {PRODUCT_BY_POST} from '@/state/shop/queries/product-by-post'
import {
  PRODUCT,
  useMakeProduct,
  useSaveVariantsMutation,
  useUpdateProductMutation,
} from '@/state/shop/queries/products'
import {useHomeCountry} from '@/state/shop/seller/home-country'
import {useStoreOf} from '@/state/shop/seller/store-of'
import type {Variants} from '@/state/shop/seller/useVariants'
import {refresh} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import type {ListingEditor} from './editor-state'
import {useProblemWords} from './Fields'

/** Of a new price. Variants with prices of their own have those in the listing's currency, which then stays. */
const currencyFor = (
  store: StoreProfile | undefined,
  home: string | null | undefined,
  product: CommerceProduct | undefined,
  isFixed: boolean,
) =>
  listingCurrency(isFixed ? undefined : shopCurrencyOf(store), product) ??
  sellerCurrency(store, home)

interface Options {
  editor: ListingEditor
  /**
   * Present when an existing listing is edited. Without it, `write` makes a new one.
   */
  product?: CommerceProduct
  /**
   * Where a new listing goes. For an existing one the product's own `projectId` comes first.
   */
  projectId?: string
  variants: Variants
  scrollToTop: () => void
}

/** Saves a listing, and goes on to what follows from it: its variants, its post, the way back. */
export function useSave({editor, product, projectId, variants, scrollToTop}: Options) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const store = useStoreOf(product?.projectId ?? projectId)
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
  const {isHere, fail} = useTellFailure(setFailure)
  const problemWords = useProblemWords()
  // Follows just the first problem, so the hook renders again when that one changes and not at
  // each key typed into the form.
  const problem = useStore(editor.now, ({problems}) => problems[0])

  // Until they are there, nobody knows whether they have prices.
  const isFixed = variants.rows
    ? variants.rows.some(({price}) => price)
    : product?.variantCount !== 0
  // Takes the profile as an argument because there are two callers: the render uses what is
  // cached, and `submit` uses what it has waited for. While the rows are loading, a product with a
  // `variantCount` of 3 counts as fixed, and one with 0 does not.
  const currencyIn = (profile?: StoreProfile) => currencyFor(profile, home, product, isFixed)
  /** The currency in which the seller was told to look at the price again. */
  const checked = useRef<string>(undefined)

  // Reads the form itself, since `submit` has waited for the store by then and the seller may have
  // typed on. A new listing goes out in one call; variants are written on the update path.
  const write = async (status: ProductStatus, currency: string) => {
    const {form, isStockTouched} = editor.now.get()
    // `currency` is set once more after the spread, so that it wins over whatever `listingInput`
    // puts there.
    const input = {...listingInput(form, {currency, status}), currency}
    if (!product) return make({...input, ...(projectId && {projectId})})
    const changes = listingUpdate(input, {form, product, isStockTouched})
    // The product goes first and its variants second. If the second call fails, the first stays
    // saved, and the error lands in the catch of `submit`, so the page stays open for another try.
    const saved = await update.mutateAsync({productId: product.id, input: changes})
    const rows = await variants.toSave()
    if (rows) await saveVariants.mutateAsync({productId: product.id, variants: rows})
    return saved
  }

  // The steps run from cheap to costly: nothing is sent before the photos, the form and the
  // currency have passed. `PLACED` goes back to `once` only after a save that went through.
  const submit = async (wanted: SaveMode, leave: () => void) => {
    const {form, uploading} = editor.now.get()
    if (isPicking || uploading.length) {
      return Toast.show(t`The photos are still on their way.`)
    }
    // A stock counted from the variants wins over the one in the form, even when it is 0, because
    // `??` falls back just on null or undefined. With 0 from the variants and 5 in the form,
    // `statusFor` gets 0.
    const status = statusFor(wanted, variants.stock ?? form.stock, product?.status)
    const needs = isPublicStatus(status) ? 'publish' : 'draft'
    const problems = listingProblems(form, needs, currencyIn(store.data))
    // Called with an empty list too, which clears the marks of an earlier attempt.
    editor.show(problems)
    if (problems.length) return scrollToTop()
    setMode(wanted)
    setFailure(undefined)
    try {
      const currency = currencyIn(await store.read())
      // Stops once for each new currency. If the shop now sells in EUR, the first tap notes EUR
      // and asks the seller to look at the price; a second tap finds EUR already noted and goes
      // on. Should the shop change to USD in between, the question comes again.
      if (product && movesPrice(form, product, currency) && checked.current !== currency) {
        checked.current = currency
        return setFailure(t`Your shop sells in ${currency}. Please check the price.`)
      }
      const saved = await write(status, currency)
      // The store tells how many things it has.
      refresh(queryClient, [KEYS.productSearch, KEYS.storeProfile])
      // The post is started here but not waited for, so the toast and the way back don't hang on
      // it.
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
      // A 400 that can be matched to a known problem is shown at its field, as if the form's own
      // check had found it. The rest goes to `fail` with a general sentence.
      const isRefusal = error instanceof MirvakApiError && error.status === 400
      const problem = isRefusal ? problemOfRefusal(error.message) : undefined
      if (problem && isHere()) {
        editor.show([problem])
        scrollToTop()
      } else fail(error, textOf(error, t`The listing could not be saved. Please try again.`))
    }
  }

  return {
    /** The mode that is on its way. */
    busy: isBusy ? mode : undefined,
    /** On a small phone the marked field can lie out of sight. */
    failure: problem ? problemWords[problem] : failure,
    currency: currencyIn(store.data),
    posts,
    /** `leave`: the page has done its work. */
    submit: (wanted: SaveMode, leave: () => void) => once(() => submit(wanted, leave)),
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
    // A draft gets no post.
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
    // The answer to an update may lack the address of the post, so the one known before the save
    // fills in.
    const postUri = saved.postUri ?? before?.postUri
    if (postUri) {
      // Compares the order as well as the addresses: the same two photos with another one first
      // count as changed, because the cover is then a different one.
      const mediaChanged = JSON.stringify(images) !== JSON.stringify(before?.images)
      return void syncListingPost({...listing, postUri, mediaChanged})
    }
    // A new post is for the step into public view, such as from draft to on sale, or for a listing
    // made public at once. A later edit of a public listing without a post does not bring one out.
    const wasPublic = before !== undefined && isPublicStatus(before.status)
    if (wasPublic || !autoPost) return
    void publishListingPost(listing).then(isOut => {
      if (isOut) refresh(queryClient, [PRODUCT, KEYS.sellerProducts, PRODUCT_BY_POST])
    })
  }
}
