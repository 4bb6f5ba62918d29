/*
 * Answers Mapbox-style addresses with a drawn PNG, checking first the token, then the form of the
 * address, then its numbers.
 */
import {Hono} from 'hono'
import {drawMap} from '../pictures/map'
import {MAP_TOKEN} from '../world/identities'

/**
 * The back-references demand that the centre repeat the pin's coordinates character for character.
 */
const ADDRESS = /\/static\/pin-s\+e74c3c\(([-\d.]+),([-\d.]+)\)\/\1,\2,([\d.]+)\/(\d+)x(\d+)(@2x)?$/

/** Pictures of maps with a pin in the middle. */
export function staticMaps() {
  const app = new Hono()
  app.get('/static-maps/styles/v1/mapbox/streets-v12/*', async c => {
    if (c.req.query('access_token') !== MAP_TOKEN) return c.json({message: 'Not authorized'}, 401)
    const found = decodeURIComponent(c.req.path).match(ADDRESS)
    if (!found) return c.json({message: 'Not found'}, 404)
    const [longitude, latitude, zoom, width, height] = found.slice(1, 6).map(Number)
    // Web Mercator maps end near 85 degrees. A latitude like 1.2.3 fits the pattern but becomes
    // NaN, which fails the comparison too.
    const isPossible = Math.abs(latitude) <= 85 && zoom <= 22 && width <= 1280 && height <= 1280
    if (!isPossible) return c.json({message: 'Not a map'}, 422)
    const times = found[6] ? 2 : 1
    const picture = await drawMap({latitude, longitude, zoom, width, height}, times)
    const headers = {'content-type': 'image/png', 'cache-control': 'public, max-age=86400'}
    return c.body(picture as Uint8Array<ArrayBuffer>, 200, headers)
  })
  return app
}
