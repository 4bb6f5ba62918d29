import {Shelf} from '../../world/market/shelf'
import {perWorld} from '../../world/per-world'
import {seedPurse} from './seed'

type Wallet = {coins: number; diamonds: number; totalEarnedDiamonds: number}

type CoinPurchase = {id: string; coins: number; priceUsd: number; createdAt: string}

export type DiamondRequest = {
  id: string
  status: 'pending' | 'approved' | 'processing' | 'completed' | 'rejected'
  diamondsAmount: number
  usdAmount: number
  adminNotes?: string
  createdAt: string
}

export type Tier = {
  id: string
  name: string
  tier: string
  priceUsd: number
  badgeColor: string
  features: string[]
}

export type CreatorSubscription = {
  id: string
  creatorDid: string
  tier: Tier
  status: 'active' | 'cancelled'
  renewsAt: string
  /** Of its purchase in the store. */
  token: string
}

/** Coins, diamonds and creators' tiers, and how a test wants the backend to deal with money. */
export class Purse {
  private wallets = new Map<string, Wallet>()
  readonly coinPurchases = new Shelf<CoinPurchase>()
  /** Tokens of receipts that were credited. */
  readonly credited = new Set<string>()
  readonly requests = new Shelf<DiamondRequest>()
  readonly settings = new Map<string, {paymentMethod: string; paymentDetails: object}>()
  /** By creator. */
  readonly tiers = new Map<string, Tier[]>()
  readonly subscriptions = new Shelf<CreatorSubscription>()
  /** By stream and giver. */
  readonly gifts = new Map<string, Map<string, number>>()
  /** What creators got of gifts, the latest last. */
  readonly income: {to: string; by: string; diamonds: number; at: string}[] = []
  /** Givers with the keys of their gifts: each is paid once. */
  readonly given = new Set<string>()

  /** Coins without a store, as a development build adds them. */
  allowsFreeCoins = false
  /** Whether the backend wants to be told of a new card. */
  givesPaymentMethodId = false
  /** One line of the card money lacks its payment day. */
  isCardMoneyMalformed = false
  /** Payouts that are asked for fail at once. */
  failsPayouts = false
  /** The summary of a seller's money is there. */
  hasMoneySummary = true
  /** How far the check of somebody's identity is. */
  readonly identities = new Map<string, string>()

  walletOf(did: string): Wallet {
    const found = this.wallets.get(did) ?? {coins: 0, diamonds: 0, totalEarnedDiamonds: 0}
    this.wallets.set(did, found)
    return found
  }
}

export const purseOf = perWorld(() => {
  const purse = new Purse()
  seedPurse(purse)
  return purse
})
