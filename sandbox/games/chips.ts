/*
 * Keeps the chips, looks and daily gifts of players in memory, one chest for each did. Methods
 * fetch the chest through chestOf, which creates it at first touch, and most answer with the fresh
 * purse from view. Chips change through pay alone once a chest exists, so that its history stays
 * complete, and coins leave the wallet through spendCoins. Checks come before payments, because
 * pay itself refuses nothing.
 */
import type {CatalogItem, Equipped, LookSlot, Purse} from '@/lib/games/api/purse'
import {purseOf as walletOf} from '../backend/wallet/purse'
import {BackendError} from '../http/errors'
import {didOf} from '../world/identities'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'

const AMOUNTS = [100, 150, 200, 300, 400, 600, 1000]
const WIN = 50
const PLAY = 10
/**
 * Serves both directions, chips bought with coins and prices in coins, so prices in chips should
 * be multiples of 10 to give whole coins.
 */
const PER_COIN = 10
const DAY_MS = 86_400_000

const FREE: Required<Equipped> = {
  cardBack: 'back.classic',
  felt: 'felt.green',
  frame: 'frame.none',
}

const item = (slot: LookSlot, id: string, chips: number): CatalogItem => ({
  id,
  slot,
  chips,
  coins: chips / PER_COIN,
})

export const ITEMS: CatalogItem[] = [
  item('cardBack', 'back.classic', 0),
  item('cardBack', 'back.royal', 500),
  item('cardBack', 'back.zellige', 900),
  item('cardBack', 'back.dune', 900),
  item('cardBack', 'back.night', 1500),
  item('cardBack', 'back.mirvak', 4000),
  item('felt', 'felt.green', 0),
  item('felt', 'felt.royal', 400),
  item('felt', 'felt.crimson', 400),
  item('felt', 'felt.sand', 800),
  item('felt', 'felt.midnight', 1200),
  item('frame', 'frame.none', 0),
  item('frame', 'frame.silver', 600),
  item('frame', 'frame.gold', 2000),
  item('frame', 'frame.flame', 5000),
  item('frame', 'frame.mirvak', 8000),
]
export const STAKES = [0, 100, 500, 2000, 10_000]

interface Chest {
  chips: number
  /** Steps that were taken without leaving out a day. */
  steps: number
  /** The day of the last claim, by its player's own clock. */
  claimed?: number
  /**
   * Minutes to add to UTC to get the player's own time.
   */
  tz: number
  equipped: Equipped
  owned: string[]
  history: {chips: number; why: string; at: number}[]
  /** Results and exchanges that were paid. */
  paid: Set<string>
}

const refuse = (message: string, code: string) => new BackendError(409, message, code)

/** The chips and looks of all players. */
export class Chips {
  private readonly chests = new Map<string, Chest>()
  /** As a backend without the service answers. */
  isMissing = false

  constructor(private readonly world: World) {
    Object.assign(this.chestOf(didOf('amina')), {chips: 1200, steps: 2})
    for (const [name, frame] of [
      ['youssef', 'frame.gold'],
      ['khadija', 'frame.flame'],
    ]) {
      const chest = this.chestOf(didOf(name))
      chest.owned.push(frame)
      chest.equipped.frame = frame
    }
  }

  /**
   * Hands out the stored chest itself, so what callers write to it lasts. The looks are copied
   * from FREE, or one player's choice would change everybody's.
   */
  chestOf(did: string): Chest {
    const chest = this.chests.get(did) ?? {
      chips: 500,
      steps: 0,
      tz: 0,
      equipped: {...FREE},
      owned: Object.values(FREE),
      history: [],
      paid: new Set<string>(),
    }
    this.chests.set(did, chest)
    return chest
  }

  view(did: string): Purse {
    const {chips, steps, claimed, tz, equipped, owned} = this.chestOf(did)
    const today = dayOf(Date.now(), tz)
    // Whoever travels west has had the gift of that day already.
    const ready = claimed === undefined || claimed < today
    // The row goes on if the last claim was yesterday or later. A longer gap starts again at the
    // first gift.
    const isRunning = claimed === undefined || claimed >= today - 1
    // After the seventh gift steps is 7, and 7 % 7 = 0 leads back to the first.
    const next = isRunning ? steps % AMOUNTS.length : 0
    return {
      chips,
      equipped: {...equipped},
      owned: [...owned],
      daily: {
        ready,
        amounts: AMOUNTS,
        step: ready ? next : steps - 1,
        nextAt: ready ? undefined : (claimed + 1) * DAY_MS - tz * 60_000,
      },
    }
  }

  /** The gift of the day that it is where the player is. */
  claim(did: string, tz: number) {
    const chest = this.chestOf(did)
    // Must come before view, which reckons the day with the time zone in the chest.
    chest.tz = tz
    const {daily} = this.view(did)
    if (!daily?.ready) throw refuse('Today’s gift is taken', 'ALREADY_CLAIMED')
    const gift = AMOUNTS[daily.step]
    chest.claimed = dayOf(Date.now(), tz)
    chest.steps = daily.step + 1
    this.pay(did, gift, 'daily')
    return {purse: this.view(did), gift, levels: null}
  }

  /** The next day has come for somebody. */
  nextDay(did: string) {
    const chest = this.chestOf(did)
    // Moves the last claim back instead of the clock. Called once it keeps the row of days; called
    // twice without a claim between, it breaks it.
    if (chest.claimed !== undefined) chest.claimed--
  }

  /**
   * Pays once for each key: a repeated report changes nothing and says applied: false. A win
   * brings 50 in place of the 10 for playing, not on top. The keys share one set with those of
   * exchange, so the two must not use the same ones.
   */
  report(did: string, won: boolean, key: string) {
    const {paid} = this.chestOf(did)
    const applied = !paid.has(key)
    paid.add(key)
    if (applied) this.pay(did, won ? WIN : PLAY, won ? 'win' : 'play')
    return {applied, purse: this.view(did), levels: null}
  }

  exchange(did: string, coins: number, key: string) {
    const {paid} = this.chestOf(did)
    if (!paid.has(key)) {
      // Comes before the key is noted: if the coins do not suffice, this throws and the same key
      // can be tried again.
      this.spendCoins(did, coins)
      paid.add(key)
      this.pay(did, coins * PER_COIN, 'exchange')
    }
    return {purse: this.view(did)}
  }

  buy(did: string, id: string, currency: string) {
    const chest = this.chestOf(did)
    const found = itemOf(id)
    // Buying a thing twice costs nothing the second time.
    if (chest.owned.includes(id)) return {purse: this.view(did)}
    if (currency === 'coins') this.spendCoins(did, found.coins ?? 0)
    else if (chest.chips < (found.chips ?? 0)) throw refuse('Not enough chips', 'TOO_FEW_CHIPS')
    else this.pay(did, -(found.chips ?? 0), 'buy')
    chest.owned.push(id)
    return {purse: this.view(did)}
  }

  equip(did: string, slot: string, id: string) {
    const chest = this.chestOf(did)
    const found = itemOf(id)
    if (found.slot !== slot) throw refuse('It does not go there', 'WRONG_SLOT')
    if (!chest.owned.includes(id)) throw refuse('This is not yours', 'NOT_OWNED')
    chest.equipped[found.slot] = id
    return {purse: this.view(did)}
  }

  /** What a table takes from its players, and gives back. It takes no more than there is. */
  move(did: string, chips: number, why: string) {
    // All or nothing: with 1200 chips a move of -2000 returns false and takes none, while -1200
    // leaves 0.
    if (this.chestOf(did).chips + chips < 0) return false
    this.pay(did, chips, why)
    return true
  }

  /**
   * Checks no balance. Callers that take chips must do so first, as buy and move do.
   */
  private pay(did: string, chips: number, why: string) {
    const chest = this.chestOf(did)
    chest.chips += chips
    chest.history.unshift({chips, why, at: Date.now()})
  }

  private spendCoins(did: string, coins: number) {
    const wallet = walletOf(this.world).walletOf(did)
    // The negated comparison catches NaN as well as negative amounts, which would otherwise add
    // coins.
    if (!(coins >= 0) || wallet.coins < coins) throw refuse('Not enough coins', 'TOO_FEW_COINS')
    wallet.coins -= coins
  }
}

/**
 * The number of the player's local day since 1970. At 23:30 UTC a tz of 60 already gives the next
 * day.
 */
const dayOf = (at: number, tz: number) => Math.floor((at + tz * 60_000) / DAY_MS)

function itemOf(id: string) {
  const found = ITEMS.find(one => one.id === id)
  if (!found) throw new BackendError(404, 'There is no such thing', 'NOT_FOUND')
  return found
}

export const chipsOf = perWorld(world => new Chips(world))
