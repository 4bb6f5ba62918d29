/*
 * Lets signed-in sellers list, add, verify and remove web addresses for their stores, with the
 * rows kept on one shelf taken from the world. Adding checks the spelling, the shop and then
 * whether the name is free. Verifying and removing both look the row up through one ownership
 * check before they touch the shelf.
 */
import {randomUUID} from 'node:crypto'
import {type Context, Hono} from 'hono'
import {domainOf} from '@/lib/web-store/domain'
import {forbidden, missing, refused} from '../backend/commerce/requests'
import {domainsOf} from '../backend/reports/domains'
import {jsonBody, ok, type Signed, signedIn} from '../http/backend'
import {BackendError} from '../http/errors'
import {OWN_DOMAIN} from '../world/identities'
import type {World} from '../world/world'
import {checkShop} from './themes'

/** Addresses of their own that sellers give their stores. */
export function domains(world: World) {
  const shelf = domainsOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  const own = (c: Context<Signed>) => {
    const found = shelf.get(c.req.param('id') ?? '')
    if (!found) throw missing('Domain')
    if (found.owner !== c.get('did')) throw forbidden('This address belongs to another shop')
    return found.row
  }

  app.get('/', c => ok(c, shelf.read(c.get('did'))))
  app.post('/', async c => {
    const owner = c.get('did')
    const typed = (await jsonBody(c)).text('domain')
    const domain = domainOf(typed, OWN_DOMAIN)
    // A name that `domainOf` would alter is refused, not quietly corrected, so the seller sees
    // exactly the address that gets stored.
    if (domain !== typed) throw refused('Write a name such as shop.example.com')
    checkShop(world, owner)
    // Looks through the rows of every owner, so a seller who adds the same name twice gets this
    // 409 too.
    if (shelf.all().some(one => one.domain === domain)) {
      throw new BackendError(409, 'A shop has this address already', 'DOMAIN_TAKEN')
    }
    const verificationToken = `mirvak-${randomUUID().slice(0, 13)}`
    const made = {id: `domain-${randomUUID()}`, domain, verificationToken}
    return ok(c, shelf.add(owner, {...made, status: 'pending'}))
  })
  app.post('/:id/verify', c => {
    const domain = own(c)
    const isDone = domain.status !== 'pending' && domain.status !== 'failed'
    if (isDone) throw new BackendError(409, 'Its records are in place', 'DOMAIN_VERIFIED')
    // The same row is sent back without another lookup, so the reply depends on the check writing
    // its result into it.
    shelf.check(domain)
    return ok(c, domain)
  })
  app.delete('/:id', c => {
    shelf.remove(own(c).id)
    return ok(c)
  })
  return app
}
