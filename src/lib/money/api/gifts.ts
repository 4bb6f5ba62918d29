import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {plainIdInPath} from '@/lib/trade/api/request'

const GIFTS = '/api/v1/gifts'
const WALLET = `${GIFTS}/wallet`

/** What somebody owns: coins are spent on gifts, diamonds were earned with them. */
export interface Wallet {
  coins: number
  diamonds: number
  totalEarnedDiamonds: number
}

export interface Gift {
  id: string
  emoji: string
  name: string
  coinCost: number
  sortOrder: number
}

export interface TopGifter {
  did: string
  coins: number
}

export interface CoinPurchase {
  id: string
  coins: number
  priceUsd: number
  createdAt: string
}

export const getGiftCatalog = (client = getMirvakApiClient()) =>
  client.get<Gift[]>(`${GIFTS}/catalog`)

export const getWallet = (client = getMirvakApiClient()) => client.get<Wallet>(WALLET)

/** For development builds: everybody else gets coins for a receipt of the app store. */
export const addCoins = (amount: number, client = getMirvakApiClient()) =>
  client.post<Wallet>(`${WALLET}/add-coins`, {amount})

export const getCoinPurchases = (client = getMirvakApiClient()) =>
  client.get<{purchases: CoinPurchase[]}>(`${WALLET}/purchases`)

/** What proves a purchase in the app store. It reaches no log and no kept cache. */
export interface StoreReceipt {
  platform: 'android'
  receiptData: string
  transactionId: string
  productId: string
  /** Of subscriptions alone. */
  originalTransactionId?: string
}

/** A receipt that is known already is accepted, too, and adds nothing. */
export interface ReceiptCheck {
  success: boolean
  wallet?: Wallet
  coinsAdded?: number
}

export const sendReceipt = (receipt: StoreReceipt, client = getMirvakApiClient()) =>
  client.post<ReceiptCheck>(`${WALLET}/receipts`, receipt)

/** The same `requestKey` pays once, however often it is sent: see `createKeyed`. */
export const sendGift = (
  streamId: string,
  giftId: string,
  quantity: number,
  requestKey?: string,
  client = getMirvakApiClient(),
) => client.post<Wallet>(`${GIFTS}/send`, {streamId, giftId, quantity, requestKey})

export const getTopGifters = (streamId: string, client = getMirvakApiClient()) =>
  client.get<TopGifter[]>(`${GIFTS}/stream/${plainIdInPath(streamId)}/top-gifters`)
