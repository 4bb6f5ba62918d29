import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import {jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import {storeOf} from '../../outside/app-store'
import type {World} from '../../world/world'
import {given, missing, ownRow, refused} from '../commerce/requests'
import {type CreatorSubscription, purseOf, type Tier} from './purse'

const MONTH = 30 * 24 * 3600_000

const FIRST: Omit<Tier, 'id' | 'tier'>[] = [
  {name: 'Supporter', priceUsd: 2.99, badgeColor: '#E0245E', features: []},
  {name: 'Super Fan', priceUsd: 4.99, badgeColor: '#F5A623', features: []},
  {name: 'VIP', priceUsd: 9.99, badgeColor: '#7B61FF', features: []},
]

/** Else the store would go on taking money for it. */
export function endSubscription(world: World, subscription: CreatorSubscription) {
  subscription.status = 'cancelled'
  const bought = storeOf(world).purchases.get(subscription.token)
  if (bought) bought.isOver = true
}

/** People who pay a creator each month. The app store takes the money. */
export function creatorSubscriptions(world: World) {
  const purse = purseOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  const running = (did: string) =>
    purse.subscriptions.of(did).filter(({status}) => status === 'active')
  const view = ({token: _, ...told}: CreatorSubscription) => told

  app.get('/tiers/:did', c => ok(c, {tiers: purse.tiers.get(c.req.param('did')) ?? []}))

  app.post('/tiers/setup', c => {
    const did = c.get('did')
    const tiers =
      purse.tiers.get(did) ??
      FIRST.map((tier, at) => ({...tier, id: `tier-${randomUUID()}`, tier: `tier_${at + 1}`}))
    purse.tiers.set(did, tiers)
    return ok(c, tiers)
  })

  app.put('/tiers/:id', async c => {
    const tier = purse.tiers.get(c.get('did'))?.find(({id}) => id === c.req.param('id'))
    if (!tier) throw missing('Tier')
    const changed = given(await jsonBody(c), {name: 'text', badgeColor: 'text', features: 'texts'})
    return ok(c, Object.assign(tier, changed))
  })

  app.get('/check/:did', c => {
    const found = running(c.get('did')).find(one => one.creatorDid === c.req.param('did'))
    const {tier = null} = found ?? {}
    return ok(c, {subscribed: Boolean(found), tier, subscription: found ? view(found) : null})
  })

  app.get('/my-subscriptions', c => ok(c, {subscriptions: running(c.get('did')).map(view)}))

  app.post('/subscribe', async c => {
    const body = await jsonBody(c)
    const creatorDid = body.text('creatorDid')
    const tierId = body.text('tierId')
    const token = body.text('receiptData')
    const did = c.get('did')
    const tier = purse.tiers.get(creatorDid)?.find(({id}) => id === tierId)
    if (!tier) throw missing('Tier')
    if (creatorDid === did) throw refused('You can’t subscribe to yourself')
    const before = purse.subscriptions.of(did).find(one => one.token === token)
    if (before) return ok(c, {subscription: view(before)})
    const bought = storeOf(world).paidBy(did, token)
    const isFree = purse.allowsFreeCoins && token.startsWith('dev_')
    if (!isFree && bought?.productId !== `creator_${tier.tier}`) {
      throw refused('The store knows no such purchase', 'RECEIPT_INVALID')
    }
    // One creator is paid once: another tier takes the place of the earlier one.
    for (const one of running(did)) if (one.creatorDid === creatorDid) endSubscription(world, one)
    const made = purse.subscriptions.add(did, {
      id: `creator-subscription-${randomUUID()}`,
      creatorDid,
      tier,
      status: 'active',
      token,
      renewsAt: new Date(Date.now() + MONTH).toISOString(),
    })
    return ok(c, {subscription: view(made)})
  })

  app.post('/cancel', async c => {
    const id = (await jsonBody(c)).text('subscriptionId')
    endSubscription(world, ownRow(c, purse.subscriptions, 'Subscription', id))
    return ok(c)
  })

  const subscribersOf = (did: string) =>
    purse.subscriptions
      .all()
      .filter(({creatorDid, status}) => creatorDid === did && status === 'active')

  app.get('/subscribers', c =>
    ok(
      c,
      subscribersOf(c.get('did')).map(({id, tier}) => ({
        did: purse.subscriptions.get(id)?.owner,
        tier: tier.name,
      })),
    ),
  )

  app.get('/revenue', c => {
    const cents = subscribersOf(c.get('did')).reduce(
      (sum, {tier}) => sum + Math.round(tier.priceUsd * 100),
      0,
    )
    return ok(c, {monthUsd: cents / 100})
  })

  return app
}
