/*
 * Serves the zones of the map, with their polygons and how many people live in them. Any agent may
 * read the list; the statistics and all changes are registered after supervisorsOnly and so are
 * for supervisors. Polygons from outside go through polygonIn before they are stored.
 */
import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import type {GeoPolygon, Neighborhood, NeighborhoodStats} from '@/lib/distribution/api/types'
import {jsonBody, ok} from '../http/backend'
import type {Fields} from '../http/fields'
import type {World} from '../world/world'
import {invalid, missing, nameIn} from './answers'
import {distributionOf} from './office'
import {COLOURS} from './seed/places'
import {type OfAgent, supervisorsOnly} from './session'

/**
 * Exactly two numbers: a third for height is refused, and so are NaN and numbers written as text.
 */
const isPoint = (value: unknown) =>
  Array.isArray(value) && value.length === 2 && value.every(Number.isFinite)

function polygonIn(fields: Fields): GeoPolygon | null {
  if (!fields.has('polygon')) return null
  const {type, coordinates} = fields.record('polygon')
  const rings = Array.isArray(coordinates) ? coordinates : []
  // The smallest ring is a triangle with its first point repeated, hence four points. The ends are
  // compared as text, "1,2" with "1,2", because two arrays are never equal by ===.
  const isRing = (ring: unknown) =>
    Array.isArray(ring) &&
    ring.length >= 4 &&
    ring.every(isPoint) &&
    String(ring[0]) === String(ring.at(-1))
  if (type !== 'Polygon' || !rings.length || !rings.every(isRing)) {
    throw invalid('"polygon" must be a closed GeoJSON polygon')
  }
  return {type, coordinates: rings}
}

/** The zones of the map: the neighbourhoods in which people live, by their names. */
export function zones(world: World) {
  const app = new Hono<OfAgent>()
  app.get('/', c => ok(c, [...distributionOf(world).zones.values()]))

  app.use(supervisorsOnly)
  app.get('/stats', c => {
    const made = distributionOf(world)
    const stats = new Map<string, NeighborhoodStats>()
    // Keyed by name, since an entry of the register knows its neighbourhood by name and not by id.
    // Zones without people stay in with zeros.
    for (const {id, name} of made.zones.values()) stats.set(name, {id, people: 0, confirmed: 0})
    for (const {neighborhood = '', confirmed} of made.register.all()) {
      const zone = stats.get(neighborhood)
      if (!zone) continue
      zone.people++
      if (confirmed) zone.confirmed++
    }
    return ok(c, [...stats.values()])
  })
  app.post('/', async c => {
    const made = distributionOf(world)
    const fields = await jsonBody(c)
    const zone: Neighborhood = {
      id: randomUUID(),
      name: nameIn(fields),
      commune: fields.textOr('commune', undefined),
      color: COLOURS[made.zones.size % COLOURS.length],
      polygon: null,
    }
    made.zones.set(zone.id, zone)
    return ok(c, zone)
  })
  app.patch('/:id', async c => {
    const zone = distributionOf(world).zones.get(c.req.param('id'))
    if (!zone) throw missing('Zone')
    const fields = await jsonBody(c)
    if (fields.has('name')) zone.name = nameIn(fields)
    if ('commune' in fields.all) zone.commune = fields.textOr('commune', undefined)
    // A polygon that is named without a value becomes null and wipes the drawing; a body without
    // the key leaves it.
    if ('polygon' in fields.all) zone.polygon = polygonIn(fields)
    return ok(c, zone)
  })
  app.delete('/:id', c => {
    if (!distributionOf(world).zones.delete(c.req.param('id'))) throw missing('Zone')
    return ok(c)
  })
  return app
}
