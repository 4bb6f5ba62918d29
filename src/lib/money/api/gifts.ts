import {
  date,
  flag,
  having,
  id,
  list,
  need,
  number,
  or,
  row,
  rows,
  text,
} from '@/atproto/lexicon/read'
import {getMirvakApiClient, replyOf, succeeded} from '@/lib/api/mirvak/client'
import {plainIdInPath} from '@/lib/api/mirvak/request'

const GIFTS = '/api/v1/gifts'
const WALLET = `${GIFTS}/wallet`

/** What somebody owns: coins are spent on gifts, diamonds were earned with them. */
export interface Wallet {
  coins: number
  diamonds: number
  totalEarnedDiamonds: number
}

const readWallet = row<Wallet>({
  coins: need(number),
  diamonds: need(number),
  totalEarnedDiamonds: need(number),
})

export interface Gift {
  id: string
  emoji: string
  name: string
  coinCost: number
  sortOrder: number
}

const readGift = row<Gift>({
  id: need(id),
  emoji: or(text, ''),
  name: or(text, ''),
  coinCost: need(number),
  sortOrder: or(number, 0),
})

interface TopGifter {
  did: string
  coins: number
}

const readTopGifter = row<TopGifter>({did: need(text), coins: need(number)})

interface CoinPurchase {
  id: string
  coins: number
  createdAt: string
}

const readCoinPurchase = row<CoinPurchase>({
  id: need(id),
  coins: need(number),
  createdAt: or(date, ''),
})

export const getGiftCatalog = (client = getMirvakApiClient()) =>
  client.get(`${GIFTS}/catalog`).then(replyOf(rows(readGift)))

export const getWallet = (client = getMirvakApiClient()) =>
  client.get(WALLET).then(replyOf(readWallet))

/** For development builds: everybody else gets coins for a receipt of the app store. */
export const addCoins = (amount: number, client = getMirvakApiClient()) =>
  client.post(`${WALLET}/add-coins`, {amount}).then(replyOf(readWallet))

export const getCoinPurchases = (client = getMirvakApiClient()) =>
  client
    .get(`${WALLET}/purchases`)
    .then(replyOf(having({purchases: or(list(readCoinPurchase), [])})))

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

const readReceiptCheck = row<ReceiptCheck>({
  success: or(flag, false),
  wallet: readWallet,
  coinsAdded: number,
})

export const sendReceipt = (receipt: StoreReceipt, client = getMirvakApiClient()) =>
  client.post(`${WALLET}/receipts`, receipt).then(replyOf(readReceiptCheck))

/** The same `requestKey` pays once, however often it is sent: see `createKeyed`. */
export const sendGift = (
  streamId: string,
  giftId: string,
  quantity: number,
  requestKey?: string,
  client = getMirvakApiClient(),
) => client.post(`${GIFTS}/send`, {streamId, giftId, quantity, requestKey}).then(succeeded)

/** For a live that ranks its givers; the app's doesn't. */
export const getTopGifters = (streamId: string, client = getMirvakApiClient()) =>
  client
    .get(`${GIFTS}/stream/${plainIdInPath(streamId)}/top-gifters`)
    .then(replyOf(rows(readTopGifter)))
