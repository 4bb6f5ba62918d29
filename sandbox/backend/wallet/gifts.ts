/*
 * Serves coins and gifts as a Hono app for a signed-in caller, with the balances held in the purse
 * of the given world. Coins come in through a receipt that the store confirms, or for nothing
 * where the purse allows it, and go out through a gift to a stream. A gift takes its full cost
 * from the giver, adds to the stream's table of givers, is announced to the shows and turns half
 * of its coins into diamonds for the host. Receipts are remembered by token and gifts by giver and
 * key, so a repeated request answers with the wallet and moves nothing.
 */
import {randomUUID} from 'node:crypto'
import {type Context, Hono} from 'hono'
import {COIN_PACK_BY_STORE_ID} from '@/lib/money/store-catalogue'
import {inLanguageOf, jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import {BackendError} from '../../http/errors'
import {showsOf} from '../../live/shows'
import {storeOf} from '../../outside/app-store'
import type {World} from '../../world/world'
import {forbidden, missing, refused} from '../commerce/requests'
import {purseOf} from './purse'

/**
 * The position of a row is sent as its sortOrder, so moving a row reorders the catalogue. The
 * price is read by its index when a gift is sent.
 */
const GIFTS: [id: string, emoji: string, coinCost: number, names: [string, string, string]][] = [
  ['mint', '🌿', 1, ['Mint', 'Menthe', 'نعناع']],
  ['tea', '🫖', 10, ['Tea', 'Thé', 'أتاي']],
  ['rose', '🌹', 25, ['Rose', 'Rose', 'وردة']],
  ['lantern', '🏮', 100, ['Lantern', 'Lanterne', 'فانوس']],
  ['camel', '🐪', 500, ['Camel', 'Dromadaire', 'جمل']],
]

/** What a creator gets of the coins of a gift. */
const DIAMONDS_A_COIN = 0.5

/** Coins, which are bought in the app store, and what they are spent on. */
export function gifts(world: World) {
  const purse = purseOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  const mine = (c: Context<Signed>) => purse.walletOf(c.get('did'))

  app.get('/catalog', c =>
    ok(
      c,
      GIFTS.map(([id, emoji, coinCost, names], sortOrder) => ({
        id,
        emoji,
        name: inLanguageOf(c, names),
        coinCost,
        sortOrder,
      })),
    ),
  )

  app.get('/wallet', c => ok(c, mine(c)))

  app.post('/wallet/add-coins', async c => {
    const amount = (await jsonBody(c)).number('amount')
    if (!purse.allowsFreeCoins) throw forbidden('Coins are bought in the app store')
    // A negative amount would take coins away, and a fraction would leave a broken balance.
    if (!Number.isInteger(amount) || amount < 1) throw refused('Say how many coins')
    mine(c).coins += amount
    return ok(c, mine(c))
  })

  app.get('/wallet/purchases', c => ok(c, {purchases: purse.coinPurchases.of(c.get('did'))}))

  app.post('/wallet/receipts', async c => {
    const body = await jsonBody(c)
    body.text('platform')
    const token = body.text('receiptData')
    const productId = body.text('productId')
    const pack = COIN_PACK_BY_STORE_ID.get(productId)
    const isFree = purse.allowsFreeCoins && token.startsWith('dev_')
    const bought = storeOf(world).paidBy(c.get('did'), token)
    // The receipt must be for the very product that is claimed: one for coins_500 sent in as
    // coins_5000 credits nothing. The answer is an ordinary one with success false, not an error.
    if (!pack || !(isFree || bought?.productId === productId)) {
      return ok(c, {success: false, coinsAdded: 0})
    }
    // Nothing is awaited between this check and the add below, so two requests with one token
    // can't both be credited.
    if (purse.credited.has(token)) return ok(c, {success: true, wallet: mine(c), coinsAdded: 0})
    purse.credited.add(token)
    const coins = pack.coins + pack.bonusCoins
    mine(c).coins += coins
    purse.coinPurchases.add(c.get('did'), {
      id: `coins-${randomUUID()}`,
      coins,
      priceUsd: pack.priceUsd,
      createdAt: new Date().toISOString(),
    })
    return ok(c, {success: true, wallet: mine(c), coinsAdded: coins})
  })

  app.post('/send', async c => {
    const body = await jsonBody(c)
    const streamId = body.text('streamId')
    const giftId = body.text('giftId')
    const quantity = body.number('quantity')
    const gift = GIFTS.find(([id]) => id === giftId)
    if (!gift) throw missing('Gift')
    if (!Number.isInteger(quantity) || quantity < 1) throw refused('Say how many')
    const cost = gift[2] * quantity
    const key = body.textOr('requestKey', undefined)
    // Looked up before the balance, so repeating a gift that emptied the wallet gets the wallet
    // back and not a 402.
    if (key && purse.given.has(c.get('did') + key)) return ok(c, mine(c))
    if (cost > mine(c).coins) {
      throw new BackendError(402, 'You don’t have enough coins', 'NOT_ENOUGH_COINS')
    }
    // Kept only once the gift can be paid, so a key that met a 402 still works after coins are
    // added.
    if (key) purse.given.add(c.get('did') + key)
    mine(c).coins -= cost
    const given = purse.gifts.get(streamId) ?? new Map<string, number>()
    purse.gifts.set(streamId, given.set(c.get('did'), (given.get(c.get('did')) ?? 0) + cost))
    const [, emoji, , names] = gift
    const shows = showsOf(world)
    shows.give(streamId, c.get('did'), {emoji, name: inLanguageOf(c, names), quantity}, cost)
    // A stream is known by its host where it has no id of its own.
    const host = shows.all.get(streamId)?.broadcasterDid ?? streamId
    if (world.accounts.get(host)) {
      // Rounded down: a rose of 25 coins gives 12 diamonds, a single mint of 1 coin gives none.
      const diamonds = Math.floor(cost * DIAMONDS_A_COIN)
      const creator = purse.walletOf(host)
      creator.diamonds += diamonds
      creator.totalEarnedDiamonds += diamonds
      purse.income.push({to: host, by: c.get('did'), diamonds, at: new Date().toISOString()})
    }
    return ok(c, mine(c))
  })

  app.get('/stream/:id/top-gifters', c => {
    const given = [...(purse.gifts.get(c.req.param('id')) ?? [])]
    const rows = given.map(([did, coins]) => ({did, coins}))
    return ok(
      c,
      rows.toSorted((a, b) => b.coins - a.coins),
    )
  })

  return app
}
