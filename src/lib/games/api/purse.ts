import {flag, having, list, need, number, or, orNone, row, rows, text} from '@/atproto/lexicon/read'
import {PURSE_MOCK} from '@/env/games'
import {
  type ApiEnvelope,
  getMirvakApiClient,
  replyOf,
  succeeded,
  withQuery,
} from '@/lib/api/mirvak/client'
import {isMissing} from '@/lib/api/mirvak/missing'

const PURSE = '/api/v1/games/purse'

/** Looks by the place where they are seen. */
export interface Equipped {
  cardBack?: string
  felt?: string
  frame?: string
}

export type LookSlot = keyof Equipped

export interface DailyState {
  ready: boolean
  /** The step that a claim takes; once it is claimed, the one that was taken. */
  step: number
  /** The chips of each step. */
  amounts: number[]
  /** Milliseconds since the epoch. */
  nextAt?: number
}

export interface Purse {
  chips: number
  daily?: DailyState
  equipped?: Equipped
  /** Ids of the looks that were bought. */
  owned?: string[]
}

const readPurse = row<Purse>({
  chips: need(number),
  daily: row({
    ready: or(flag, false),
    step: or(number, 0),
    amounts: or(list(number), []),
    nextAt: number,
  }),
  equipped: row({cardBack: text, felt: text, frame: text}),
  owned: list(text),
})

export interface CatalogItem {
  id: string
  slot: LookSlot
  /** What it costs; it may be had for either. */
  chips?: number
  coins?: number
}

export interface PurseCatalog {
  items: CatalogItem[]
  stakes: number[]
}

const readPurseCatalog = row<PurseCatalog>({
  items: or(list(having({id: need(text), slot: need(text), chips: number, coins: number})), []),
  stakes: or(list(number), []),
})

export interface LevelChange {
  from: number
  to: number
}

/** What the backend says after it changed a purse. */
interface PurseChange {
  purse: Purse
  levels?: LevelChange | null
}

const readPurseChange = row<PurseChange>({
  purse: need(readPurse),
  levels: orNone(having({from: need(number), to: need(number)})),
})

/** What is bought or put on is done with the success. Where no purse comes with it, it is read anew. */
interface PurseDeal {
  purse?: Purse
}

const readPurseDeal = row<PurseDeal>({purse: readPurse})
const dealOf = (reply: ApiEnvelope) => replyOf(readPurseDeal)(succeeded(reply))

interface DailyClaim extends PurseChange {
  gift: number
}

const readDailyClaim = row<DailyClaim>({...readPurseChange.fields, gift: or(number, 0)})

export interface LocalReport extends PurseChange {
  /** False for a result that was paid already. */
  applied: boolean
}

const readLocalReport = row<LocalReport>({...readPurseChange.fields, applied: or(flag, false)})

export type Currency = 'chips' | 'coins'

/** The backend has no purse for this player. */
export const isPurseMissing = isMissing

const MOCK_DELAY_MS = 250

/** For building the pages without a backend. */
async function mocked<T>(answer: (mock: typeof import('./mock-purse')) => T) {
  const mock = await import('./mock-purse')
  await new Promise(resolve => setTimeout(resolve, MOCK_DELAY_MS))
  return {success: true, data: answer(mock)} as ApiEnvelope<T>
}

export const getPurse = (client = getMirvakApiClient()): Promise<ApiEnvelope<Purse>> =>
  PURSE_MOCK ? mocked(mock => mock.mockPurse()) : client.get(PURSE).then(replyOf(readPurse))

export const getCatalog = (client = getMirvakApiClient()): Promise<ApiEnvelope<PurseCatalog>> =>
  PURSE_MOCK
    ? mocked(mock => mock.MOCK_CATALOG)
    : client.get(`${PURSE}/catalog`).then(replyOf(readPurseCatalog))

const readHistory = rows(having({chips: need(number), why: or(text, ''), at: number}))

/** For a page of all that came and went; the app has none. */
export const getHistory = (limit = 50, client = getMirvakApiClient()) =>
  client.get(withQuery(`${PURSE}/history`, {limit})).then(replyOf(readHistory))

/** What others see of a player at a table. */
export const getPlayerFace = (did: string, client = getMirvakApiClient()) =>
  client
    .get(`${PURSE}/of/${encodeURIComponent(did)}`)
    .then(replyOf(having({face: or(having({frame: text}), {})})))

/** The gift of the day, by the phone's own calendar. */
export const claimDaily = (client = getMirvakApiClient()): Promise<ApiEnvelope<DailyClaim>> =>
  PURSE_MOCK
    ? mocked(mock => mock.mockClaimDaily())
    : client
        .post(`${PURSE}/daily`, {tz: -new Date().getTimezoneOffset() || 0})
        .then(replyOf(readDailyClaim))

/** The same `key` is paid once, however often it is sent. */
export const exchangeCoins = (
  coins: number,
  key: string,
  client = getMirvakApiClient(),
): Promise<ApiEnvelope<PurseDeal>> =>
  PURSE_MOCK
    ? mocked(mock => mock.mockExchange(coins))
    : client.post(`${PURSE}/exchange`, {coins, key}).then(dealOf)

export const buyItem = (
  item: string,
  currency: Currency,
  requestKey?: string,
  client = getMirvakApiClient(),
): Promise<ApiEnvelope<PurseDeal>> =>
  PURSE_MOCK
    ? mocked(mock => mock.mockBuy(item, currency))
    : client.post(`${PURSE}/buy`, {item, currency, requestKey}).then(dealOf)

export const equipItem = (
  slot: LookSlot,
  item: string,
  client = getMirvakApiClient(),
): Promise<ApiEnvelope<PurseDeal>> =>
  PURSE_MOCK
    ? mocked(mock => mock.mockEquip(slot, item))
    : client.post(`${PURSE}/equip`, {slot, item}).then(dealOf)

/** For chips that are bought in the phone's store; the app has no page for it. */
export const creditPurchase = (
  purchase: object,
  client = getMirvakApiClient(),
): Promise<ApiEnvelope<PurseDeal>> => client.post(`${PURSE}/purchase`, purchase).then(dealOf)

/** What became of a game on the phone. The same `key` counts once. */
export const reportLocalGame = (
  game: string,
  won: boolean,
  key: string,
  client = getMirvakApiClient(),
): Promise<ApiEnvelope<LocalReport>> =>
  PURSE_MOCK
    ? mocked(mock => mock.mockLocal(won))
    : client.post(`${PURSE}/local`, {game, won, key}).then(replyOf(readLocalReport))
