import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useRef, useState} from 'react'
import {useIsHere} from '@/base/useIsHere'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {AbortError, isCancelledError} from '@/lib/errors/kinds'
import {cleanError} from '@/lib/errors/texts'
import {type ListingProblem, problemOfRefusal} from '@/lib/shop/listings/rules'
import {hasNoCurrency, sellerCurrency} from '@/lib/shop/listings/seller-currency'
import {logger} from '@/logger'
import {QK, SERVICE_LISTS} from '@/state/bookings/queries/services/keys'
import {useAgent} from '@/state/session'
import {show} from '@/state/shell/toasts'
import {readStoreOf} from '@/state/shop/seller/store-of'
import {refresh} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import {change, getWritten, type Written} from '../written'
import {saleOf, takeSale} from './sales'
import {type Send, sellerOf, shop, stepsOf} from './steps'

/** Why the backend did not take the listing, and the field that it speaks of. */
export interface Refusal {
  problem?: ListingProblem
  text: string
}

/** How its writer hears of it. */
interface Telling {
  tellPosted: (uri: string) => void
  /** The post is out, and what it sells is not on sale yet: `goOn` does what is left. */
  tellUnfinished: (goOn: () => void) => void
}

/** Publishes a post together with what it sells. */
export function useSale(at: string, {tellPosted, tellUnfinished}: Telling) {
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
    const store = await readStoreOf(queryClient, agent.assertDid, listing?.projectId)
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
      const lists = [
        KEYS.sellerProducts,
        KEYS.productSearch,
        KEYS.storeProfile,
        'shops',
        'services',
      ]
      refresh(queryClient, [...lists, ...posts])
      return result
    }
    const goOn = async (tellDone: () => void) => {
      const {isOnSale, error} = await run()
      if (isCancelledError(error)) return
      if (isOnSale) tellDone()
      else {
        logger.warn('composer: the post is out, its sale is not finished', {safeMessage: error})
        tellUnfinished(() => void goOn(tellOnSale))
      }
    }
    const tellOnSale = () => show(t`It is on sale`, {type: 'success'})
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
      // The wrong field says why.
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
