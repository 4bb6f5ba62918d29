import {PURSE_MOCK} from '@/env/games'
import {
  type ApiEnvelope,
  getMirvakApiClient,
  MirvakApiError,
  withQuery,
} from '@/lib/api/mirvak/client'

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

export interface LevelChange {
  from: number
  to: number
}

/** What the backend says after it changed a purse. */
export interface PurseChange {
  purse: Purse
  levels?: LevelChange | null
}

export interface DailyClaim extends PurseChange {
  gift: number
}

export interface LocalReport extends PurseChange {
  /** False for a result that was paid already. */
  applied: boolean
}

export type Currency = 'chips' | 'coins'

/** The backend has no purse for this player. */
export const isPurseMissing = (error: unknown) =>
  error instanceof MirvakApiError && error.status === 404

const MOCK_DELAY_MS = 250

/** For building the pages without a backend. */
async function mocked<T>(answer: (mock: typeof import('./mock-purse')) => T) {
  const mock = await import('./mock-purse')
  await new Promise(resolve => setTimeout(resolve, MOCK_DELAY_MS))
  return {success: true, data: answer(mock)} as ApiEnvelope<T>
}

export const getPurse = (client = getMirvakApiClient()): Promise<ApiEnvelope<Purse>> =>
  PURSE_MOCK ? mocked(mock => mock.mockPurse()) : client.get(PURSE)

export const getCatalog = (client = getMirvakApiClient()): Promise<ApiEnvelope<PurseCatalog>> =>
  PURSE_MOCK ? mocked(mock => mock.MOCK_CATALOG) : client.get(`${PURSE}/catalog`)

export const getHistory = (
  limit = 50,
  client = getMirvakApiClient(),
): Promise<ApiEnvelope<{chips: number; why: string; at: number}[]>> =>
  client.get(withQuery(`${PURSE}/history`, {limit}))

/** What others see of a player at a table. */
export const getPlayerFace = (
  did: string,
  client = getMirvakApiClient(),
): Promise<ApiEnvelope<{face: {frame?: string}}>> =>
  client.get(`${PURSE}/of/${encodeURIComponent(did)}`)

/** The gift of the day, by the phone's own calendar. */
export const claimDaily = (client = getMirvakApiClient()): Promise<ApiEnvelope<DailyClaim>> =>
  PURSE_MOCK
    ? mocked(mock => mock.mockClaimDaily())
    : client.post(`${PURSE}/daily`, {tz: -new Date().getTimezoneOffset() || 0})

/** The same `key` is paid once, however often it is sent. */
export const exchangeCoins = (
  coins: number,
  key: string,
  client = getMirvakApiClient(),
): Promise<ApiEnvelope<PurseChange>> =>
  PURSE_MOCK
    ? mocked(mock => mock.mockExchange(coins))
    : client.post(`${PURSE}/exchange`, {coins, key})

export const buyItem = (
  item: string,
  currency: Currency,
  requestKey?: string,
  client = getMirvakApiClient(),
): Promise<ApiEnvelope<PurseChange>> =>
  PURSE_MOCK
    ? mocked(mock => mock.mockBuy(item, currency))
    : client.post(`${PURSE}/buy`, {item, currency, requestKey})

export const equipItem = (
  slot: LookSlot,
  item: string,
  client = getMirvakApiClient(),
): Promise<ApiEnvelope<PurseChange>> =>
  PURSE_MOCK
    ? mocked(mock => mock.mockEquip(slot, item))
    : client.post(`${PURSE}/equip`, {slot, item})

export const creditPurchase = (
  purchase: object,
  client = getMirvakApiClient(),
): Promise<ApiEnvelope<PurseChange>> => client.post(`${PURSE}/purchase`, purchase)

/** What became of a game on the phone. The same `key` counts once. */
export const reportLocalGame = (
  game: string,
  won: boolean,
  key: string,
  client = getMirvakApiClient(),
): Promise<ApiEnvelope<LocalReport>> =>
  PURSE_MOCK ? mocked(mock => mock.mockLocal(won)) : client.post(`${PURSE}/local`, {game, won, key})
