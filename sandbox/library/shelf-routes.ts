/*
 * Lists what a person bought and serves the files behind the links in that list. The two are
 * separate apps because the list needs a signed-in person, while a link is opened without a token.
 */
import {Hono} from 'hono'
import type {Signed} from '../http/backend'
import {BackendError} from '../http/errors'
import {partAnswer} from '../http/parts'
import type {World} from '../world/world'
import {page} from './answers'
import {behindLink, bytesOf, purchasesOf, purchaseViews, typeOf} from './shelf'

export function purchases(world: World) {
  const app = new Hono<Signed>()
  app.get('/', c => {
    const did = c.get('did')
    // Views are made for the purchases of the asked page, not for the whole shelf.
    return page(c, purchasesOf(world, did), {
      key: ({id}) => id,
      data: found => purchaseViews(world, did, found),
      size: 5,
    })
  })
  return app
}

/** The link itself is the right to the file. Reading counts as no download. */
export function boughtFiles(world: World) {
  const app = new Hono<Signed>()
  app.get('/:id', c => {
    // The link names the file and its round, and both decide whether it is still good.
    const purchase = behindLink(world, c.req.param('id'), c.req.query('round'))
    if (!purchase) throw new BackendError(403, 'This link has run out', 'LINK_EXPIRED')
    return partAnswer(c, bytesOf(world, purchase), typeOf(purchase.file))
  })
  return app
}
