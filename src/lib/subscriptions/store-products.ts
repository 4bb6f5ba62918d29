/** What the app store sells for following a creator. Its own prices replace these as soon as they are known. */
export interface SubscriptionProduct {
  /** The `tier` of a creator's tier. */
  tier: string
  googleProductId: string
  priceUsd: number
  localizedPrice?: string
}

export const SUBSCRIPTION_PRODUCTS: readonly SubscriptionProduct[] = [2.99, 4.99, 9.99].map(
  (priceUsd, at) => {
    const tier = `tier_${at + 1}`
    return {tier, googleProductId: `creator_${tier}`, priceUsd}
  },
)
