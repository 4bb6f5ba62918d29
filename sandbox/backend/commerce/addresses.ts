import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import type {SavedAddress} from '@/lib/trade/api/types'
import {jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import type {World} from '../../world/world'
import {given, ownRow, refused} from './requests'

const FIELDS = {
  name: 'text',
  line1: 'text',
  line2: 'text',
  city: 'text',
  state: 'text',
  postalCode: 'text',
  country: 'text',
  phone: 'text',
  label: 'text',
  isDefault: 'flag',
} as const
const NEEDED = ['name', 'line1', 'city', 'country', 'phone'] as const

/** Where a buyer's parcels go. One of the addresses is always the default. */
export function addresses(world: World) {
  const shelf = world.market.addresses
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  const check = (address: SavedAddress) => {
    const lacking = NEEDED.find(name => !address[name]?.trim())
    if (lacking) throw refused(`"${lacking}" is missing`)
  }
  /** `chosen` is the default from now on. */
  const keepOneDefault = (did: string, chosen?: SavedAddress) => {
    const all = shelf.of(did)
    const one = chosen ?? all.find(({isDefault}) => isDefault) ?? all[0]
    for (const address of all) address.isDefault = address === one
  }

  app.get('/', c => ok(c, shelf.of(c.get('did'))))

  app.post('/', async c => {
    const made = {...given(await jsonBody(c), FIELDS), id: `address-${randomUUID()}`}
    const address = made as SavedAddress
    check(address)
    shelf.add(c.get('did'), address)
    keepOneDefault(c.get('did'), address.isDefault ? address : undefined)
    return ok(c, address)
  })

  app.patch('/:id', async c => {
    const address = ownRow(c, shelf, 'Address')
    const changes = given(await jsonBody(c), FIELDS)
    check({...address, ...changes} as SavedAddress)
    Object.assign(address, changes)
    keepOneDefault(c.get('did'), changes.isDefault ? address : undefined)
    return ok(c, address)
  })

  app.delete('/:id', c => {
    shelf.remove(ownRow(c, shelf, 'Address').id)
    keepOneDefault(c.get('did'))
    return ok(c)
  })

  return app
}
