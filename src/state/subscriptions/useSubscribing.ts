import {useLingui} from '@lingui/react/macro'
import {useIsHere} from '@/base/useIsHere'
import {useOnce} from '@/base/useOnce'
import {isCancelledError} from '@/lib/errors/kinds'
import {isolated} from '@/lib/strings/text'
import type {SubscriptionTier} from '@/lib/subscriptions/api/subscriptions'
import {SUBSCRIPTION_PRODUCTS} from '@/lib/subscriptions/store-products'
import {showAlert} from '@/platform/alert'
import {whileSignedIn} from '@/state/cache/toggle'
import {emitUnheard} from '@/state/money/cards/news'
import {finishSubscription, keepMeant} from '@/state/money/store-purchases/credit'
import {
  loadSubscriptions,
  priceText,
  purchaseSubscription,
} from '@/state/money/store-purchases/store'
import {purchaseWords} from '@/state/money/store-purchases/words'
import {askFirst} from '@/state/shell/ask-first'
import {useIsInSight} from '@/state/shell/in-sight'
import {useTellDone} from '@/state/shell/tell-done'
import {
  useSubscribeMutation,
  useSureCancelSubscriptionMutation,
} from '@/state/subscriptions/queries/creators'

/** Buys a creator's tier in the app store, and tells the backend. */
export function useSubscribing(creatorDid: string, creatorName?: string) {
  const {t, i18n} = useLingui()
  const {isBusy, once} = useOnce()
  const {mutateAsync: tellBackend} = useSubscribeMutation()
  const isHere = useIsHere(useIsInSight())
  const tellDone = useTellDone()
  const failed = t`That did not work`

  const run = async (tier: SubscriptionTier, index: number, before?: string) => {
    const key = tier.tier || `tier_${index + 1}`
    const product = SUBSCRIPTION_PRODUCTS.find(one => one.tier === key)
    if (!product) return showAlert(failed, t`This subscription can’t be bought here.`)

    const priced = (await loadSubscriptions().catch(() => [])).find(one => one.tier === key)
    const price = priceText({...priced, priceUsd: tier.priceUsd})
    const creator = creatorName ? isolated(creatorName) : t`this creator`
    const tierName = isolated(tier.name)
    const earlier = before && isolated(before)
    if (!isHere()) return
    const isWanted = await askFirst({
      title: t`Subscribe to ${creator}?`,
      message: earlier
        ? t`${tierName} costs ${price} a month. It takes the place of ${earlier}, which ends at once.`
        : t`${tierName} costs ${price} a month. You can cancel at any time.`,
      no: t`Cancel`,
      yes: t`Subscribe`,
    })
    if (!isWanted) return

    const meant = {creatorDid, tierId: tier.id}
    const takeBack = keepMeant(product.googleProductId, meant)
    const isCurrent = whileSignedIn()
    const {receipt, error} = await purchaseSubscription(product)
    // After another error something may have been paid all the same.
    if (error?.code === 'CANCELLED' || error?.code === 'ALREADY_OWNED') takeBack()
    // Whoever has the phone by now has paid nothing: it begins once its buyer is back.
    if (error?.code === 'CANCELLED' || !isCurrent()) return
    if (error) {
      emitUnheard()
      return showAlert(failed, purchaseWords(i18n._.bind(i18n), error))
    }
    try {
      const {platform, receiptData, transactionId, originalTransactionId} = receipt
      await tellBackend({
        ...meant,
        platform,
        receiptData,
        storeTransactionId: transactionId,
        storeOriginalTransactionId: originalTransactionId,
      })
    } catch {
      if (!isCurrent()) return
      emitUnheard()
      return showAlert(
        failed,
        t`Your subscription could not be completed yet. If you have paid, it will begin by itself as soon as it can.`,
      )
    }
    await finishSubscription(receipt)
    const subscribed = t`You are subscribed`
    tellDone(subscribed, t`Welcome to ${tierName}.`, subscribed)
  }
  return {
    isBusy,
    /** `before` is the tier that the viewer has now: the backend ends it, also in the store. */
    subscribe: (tier: SubscriptionTier, index: number, before?: string) =>
      once(() => run(tier, index, before)),
  }
}

/** Ends a subscription, once the viewer has said so twice. */
export function useCancelSubscribing(creatorDid: string, creatorName?: string) {
  const {t} = useLingui()
  const {isBusy, once} = useOnce()
  const {mutateAsync: cancelSubscription} = useSureCancelSubscriptionMutation(creatorDid)
  const tellDone = useTellDone()

  const run = async (subscriptionId: string) => {
    const creator = creatorName && isolated(creatorName)
    const isWanted = await askFirst({
      title: creator ? t`Cancel your subscription to ${creator}?` : t`Cancel this subscription?`,
      message: t`Your badge and what comes with it will be gone at once. Nothing more will be charged.`,
      no: t`Keep it`,
      yes: t`Cancel the subscription`,
      isDestructive: true,
    })
    if (!isWanted) return
    try {
      await cancelSubscription(subscriptionId)
      const cancelled = t`The subscription is cancelled`
      tellDone(cancelled, t`Nothing more will be charged.`, cancelled)
    } catch (error) {
      // The account may have changed: others asked for nothing.
      if (isCancelledError(error)) return
      showAlert(t`That did not work`, t`The subscription could not be cancelled. Please try again.`)
    }
  }
  return {isBusy, cancel: (subscriptionId: string) => once(() => run(subscriptionId))}
}
