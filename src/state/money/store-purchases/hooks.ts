import {useMutation, useQuery, useQueryClient} from '@tanstack/react-query'
import {useEffect, useRef, useState} from 'react'
import {createOnce, createOnceEach} from '@/base/once'
import {IAP_ENABLED} from '@/env'
import {unwrap} from '@/lib/api/mirvak/client'
import {AbortError} from '@/lib/errors/kinds'
import {addCoins, type Wallet} from '@/lib/money/api/gifts'
import {COIN_PACKS, type CoinPack} from '@/lib/money/store-catalogue'
import {logger} from '@/logger'
import type {StoreError, StorePurchase} from '@/platform/store-billing'
import {whileSignedIn} from '@/state/cache/toggle'
import {emitUnheard} from '@/state/money/cards/news'
import {COIN_PURCHASES_RQKEY} from '@/state/money/queries/wallet/wallet'
import {STALE} from '@/state/queries'
import {currentAccount} from '@/state/session/current-account'
import {SUBSCRIPTIONS_RQKEY} from '@/state/subscriptions/queries/creators'
import {refresh} from '@/state/trade/queries/hooks'
import {creditAgain, creditCoins, creditWaiting, showWallet} from './credit'
import {
  endIAP,
  getBilling,
  initIAP,
  loadProducts,
  onStoreOpen,
  type PurchaseErrorCode,
  purchaseCoinPack,
  storeAccountOf,
} from './store'

/**
 * Keeps the connection to the app store open for as long as the screen is there. What was paid before and
 * never arrived comes with it.
 */
export function useIAPConnection() {
  useEffect(() => {
    let isOver = false
    // Not where that module begins: bundles run a module when something of it is first asked for.
    const stop = onStoreOpen(() => void creditWaiting())
    void initIAP().then(connected => {
      if (!isOver) logger.debug('[IAP] Connection initialized', {connected})
    })
    return () => {
      isOver = true
      stop()
      endIAP()
    }
  }, [])
}

/** The packs, at once with their prices in dollars, and then with those of the store. */
export const useCoinPacksQuery = () =>
  useQuery({
    queryKey: ['iap', 'products'],
    queryFn: loadProducts,
    staleTime: STALE.MINUTES.THIRTY,
    placeholderData: COIN_PACKS,
  })

/** What a purchase is at. "purchasing": the store's dialog is up; "validating": the backend checks. */
type PurchaseStatus = 'idle' | 'purchasing' | 'validating' | 'completed' | 'error'

/** `code` chooses the words that people read: see `purchaseWords`. */
export class CoinPurchaseError extends Error {
  override name = 'CoinPurchaseError'

  constructor(
    readonly code: PurchaseErrorCode | 'VALIDATION_FAILED',
    message: string,
  ) {
    super(message)
  }
}

const SAVED = 'Failed to validate purchase. Your purchase has been saved and will be credited.'

type Report = (status: PurchaseStatus, error?: CoinPurchaseError) => void

async function buy(pack: CoinPack, report: Report): Promise<Wallet | undefined> {
  if (!IAP_ENABLED) {
    report('validating')
    const wallet = unwrap(await addCoins(pack.coins + pack.bonusCoins))
    showWallet(wallet)
    report('completed')
    return wallet
  }
  report('purchasing')
  const isCurrent = whileSignedIn()
  const {receipt, error} = await purchaseCoinPack(pack)
  // Whoever has the phone by now has paid nothing: it is credited once its buyer is back.
  if (!isCurrent()) throw new AbortError('Another account is here')
  if (error) {
    const told = new CoinPurchaseError(error.code, error.message)
    report('error', told)
    // An earlier one of the same kind may lie there, or this one, paid and not credited.
    if (error.code !== 'CANCELLED') emitUnheard()
    throw told
  }
  report('validating')
  try {
    const {success, wallet} = await creditCoins(receipt)
    if (!success) throw new Error('Receipt validation failed')
    report('completed')
    return wallet
  } catch (error) {
    logger.error('[IAP] Validation failed', {safeMessage: String(error)})
    emitUnheard()
    const told = new CoinPurchaseError('VALIDATION_FAILED', SAVED)
    report('error', told)
    throw told
  }
}

/** A second tap joins the purchase that is under way, also on another page. */
const onceEachPack = createOnceEach<Wallet | undefined>()

const RESTS_AFTER_MS = {completed: 2000, failed: 3000}

/**
 * Buys a pack of coins. It goes on when its page is closed; the wallet that comes of it shows everywhere.
 */
export function usePurchaseCoinPackMutation() {
  const queryClient = useQueryClient()
  const [{status, error}, setState] = useState<{status: PurchaseStatus; error?: CoinPurchaseError}>(
    {
      status: 'idle',
    },
  )
  /** The purchase that the status speaks of. */
  const current = useRef(0)
  const mutation = useMutation({
    async mutationFn(pack: CoinPack) {
      const mine = ++current.current
      const report: Report = (status, error) => {
        if (current.current === mine) setState({status, error})
      }
      const restAfter = (ms: number) =>
        setTimeout(() => {
          if (current.current === mine) setState(now => ({...now, status: 'idle'}))
        }, ms)
      report('idle')
      try {
        const wallet = await onceEachPack(pack.id, () => buy(pack, report))
        void refresh(queryClient, [COIN_PURCHASES_RQKEY])
        restAfter(RESTS_AFTER_MS.completed)
        return wallet
      } catch (error) {
        restAfter(RESTS_AFTER_MS.failed)
        throw error
      }
    },
  })
  return {
    ...mutation,
    purchaseStatus: status,
    purchaseError: error,
    reset() {
      current.current++
      setState({status: 'idle'})
      mutation.reset()
    },
  }
}

type RestoreErrorCode = 'NOT_SIGNED_IN' | 'NETWORK_ERROR' | 'STORE_ERROR' | 'NO_PURCHASES'

export class RestoreError extends Error {
  override name = 'RestoreError'

  constructor(
    readonly code: RestoreErrorCode,
    message: string,
  ) {
    super(message)
  }
}

export interface RestoreResult {
  restoredCoins: number
  /** Of everything that the store's account bought, credited or not. */
  restoredCount: number
  wallet?: Wallet
}

function restoreErrorOf({code, message = ''}: StoreError): RestoreError {
  const isSignedOut =
    code === 'E_USER_NOT_SIGNED_IN' ||
    /not signed in|sign[- ]in required|user is not signed in/i.test(message)
  if (isSignedOut) {
    const words = 'Sign in to your Apple ID or Google Play account, then try again.'
    return new RestoreError('NOT_SIGNED_IN', words)
  }
  const isOffline =
    code === 'E_NETWORK_ERROR' ||
    code === 'network-error' ||
    /network|connection|offline|unreachable|timeout/i.test(message)
  if (isOffline) {
    const words = 'Couldn’t reach the store. Check your connection and try again.'
    return new RestoreError('NETWORK_ERROR', words)
  }
  logger.error('[IAP] Restore failed', {safeMessage: message, code})
  return new RestoreError('STORE_ERROR', message || 'The store returned an unexpected error.')
}

async function listPurchases(): Promise<StorePurchase[] | undefined> {
  const billing = await getBilling()
  if (!billing) return undefined
  try {
    return await billing.purchases()
  } catch (error) {
    throw restoreErrorOf((error ?? {}) as StoreError)
  }
}

const restore = createOnce(async (): Promise<RestoreResult> => {
  const isCurrent = whileSignedIn()
  const mine = storeAccountOf(currentAccount.get()?.did ?? '')
  // Others who share the phone share its store, too.
  const purchases = (await listPurchases())?.filter(({account = mine}) => account === mine)
  if (!purchases) return {restoredCoins: 0, restoredCount: 0}
  if (!purchases.length) {
    throw new RestoreError('NO_PURCHASES', 'No previous purchases to restore on this account.')
  }
  const result: RestoreResult = {restoredCoins: 0, restoredCount: purchases.length}
  for (const purchase of purchases) {
    if (!isCurrent()) break
    try {
      const check = await creditAgain(purchase)
      if (!check?.success) continue
      result.restoredCoins += check.coinsAdded ?? 0
      result.wallet = check.wallet ?? result.wallet
    } catch (error) {
      const {productId} = purchase
      const told = {safeMessage: String(error), productId}
      logger.warn('[IAP] Single-receipt validation failed during restore', told)
    }
  }
  return result
})

/** Credits what the store's account has bought and this account never got. */
export function useRestorePurchasesMutation() {
  const queryClient = useQueryClient()
  return useMutation<RestoreResult, RestoreError>({
    mutationFn: () => restore(),
    onSuccess: () => void refresh(queryClient, [SUBSCRIPTIONS_RQKEY]),
  })
}
