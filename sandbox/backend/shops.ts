import {Hono} from 'hono'
import {jsonBody, ok, type Signed, signedIn} from '../http/backend'
import {OWN_DOMAIN} from '../world/identities'
import type {Store} from '../world/market/market'
import type {World} from '../world/world'
import {missing} from './commerce/requests'

/** The shops that people own, as a profile shows them, and who follows them. */
export function shops(world: World) {
  const {market, network, addresses} = world
  const followers = new Map<string, Set<string>>()
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  const idOf = ({sellerDid, projectId}: Store) =>
    projectId ?? market.firstProjects.get(sellerDid) ?? `shop-${sellerDid.slice(-6)}`
  const followersOf = (store: Store) => {
    const found = followers.get(idOf(store)) ?? new Set(network.follows.to(store.sellerDid).keys())
    followers.set(idOf(store), found)
    return found
  }
  const view = (store: Store, reader: string) => {
    const {sellerDid, storeName, storefrontSlug, logoUrl, address, city} = store
    return {
      // Some carry the address of their page as a name.
      id: idOf(store),
      name: storefrontSlug ? `${storeName}.${OWN_DOMAIN}` : storeName,
      ownerDid: sellerDid,
      address,
      city,
      logoUrl,
      following: followersOf(store).has(reader),
      followers: followersOf(store).size,
      publicUrl: storefrontSlug && `${addresses.backend}/stores/${storefrontSlug}`,
    }
  }
  const named = (id: string) => {
    const found = market.stores.find(store => idOf(store) === id)
    if (!found) throw missing('Shop')
    return found
  }

  app.get('/of/:did', c => {
    const its = market.stores.filter(({sellerDid}) => sellerDid === c.req.param('did'))
    return ok(c, {shops: its.map(store => view(store, c.get('did')))})
  })
  app.get('/:id', c => ok(c, {shop: view(named(c.req.param('id')), c.get('did'))}))

  const follow = (id: string, did: string, isOn: boolean) => {
    const store = named(id)
    if (isOn) followersOf(store).add(did)
    else followersOf(store).delete(did)
    return {following: isOn, followers: followersOf(store).size}
  }
  app.post('/:id/follow', async c => {
    await jsonBody(c)
    return ok(c, follow(c.req.param('id'), c.get('did'), true))
  })
  app.delete('/:id/follow', c => ok(c, follow(c.req.param('id'), c.get('did'), false)))

  return app
}
