import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import type {SavedPlace} from '@/lib/places/api/saved-places'
import {jsonBody, ok, type Signed, signedIn} from '../http/backend'
import {BackendError} from '../http/errors'
import {didOf} from '../world/identities'
import {perWorld} from '../world/per-world'
import {placeAt} from '../world/streets'
import type {World} from '../world/world'

const KINDS = ['home', 'work', 'other']

/** What each account keeps, in the order in which it was saved. */
const savedPlaces = perWorld(() => {
  const saved = new Map<string, SavedPlace[]>()
  const place = (id: string, kind: string, street: string, number: number) => {
    const {lat, lng, label, city} = placeAt(street, number)
    return {id, kind, label, city, lat, lng}
  }
  saved.set(didOf('amina'), [
    place('place-home', 'home', 'Rue Oukaïmeden', 12),
    place('place-work', 'work', 'Avenue Allal Ben Abdellah', 44),
  ])
  return saved
})

/** An account has one home and one place of work, and as many others as it likes. */
export function saved(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  const mine = (did: string) => savedPlaces(world).get(did) ?? []

  app.get('/', c => ok(c, {places: mine(c.get('did'))}))

  app.post('/', async c => {
    const body = await jsonBody(c)
    const kind = body.text('kind')
    const lat = body.number('lat')
    const lng = body.number('lng')
    if (!KINDS.includes(kind) || Math.abs(lat) > 90 || Math.abs(lng) > 180) {
      throw new BackendError(400, 'Not a place', 'VALIDATION_ERROR')
    }
    const [name, city] = ['name', 'city'].map(field => body.textOr(field, '') || undefined)
    const made = {id: randomUUID(), kind, name, label: body.text('label'), city, lat, lng}
    const kept = mine(c.get('did')).filter(place => kind === 'other' || place.kind !== kind)
    savedPlaces(world).set(c.get('did'), [...kept, made])
    return ok(c, made)
  })
  return app
}
