import {Hono} from 'hono'
import {didDocument, serviceOf} from '../pds/session'
import type {World} from '../world/world'

/** Tells where an account lives. It knows those that it named itself, none that is named by a web address. */
export function didDirectory(world: World) {
  const app = new Hono()
  app.get('/:did', c => {
    const did = c.req.param('did')
    const account = did.startsWith('did:plc:') ? world.accounts.get(did) : undefined
    if (!account) return c.json({message: `DID not registered: ${did}`}, 404)
    return c.json(didDocument(account, world.addresses[serviceOf(account)]))
  })
  return app
}
