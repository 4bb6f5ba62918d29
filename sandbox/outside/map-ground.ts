/*
 * Serves a complete MapLibre style in a bright and a dark look, along with the library's own
 * script and stylesheet. The style carries its shapes inside it as GeoJSON, so a map needs no
 * further request for data. The renderer's files come from the installed package through AppFiles,
 * which also compresses them.
 */
import {createRequire} from 'node:module'
import {dirname} from 'node:path'
import {Hono} from 'hono'
import {AppFiles} from '../page/files'
import {groundShapes} from '../world/ground'

/**
 * Both looks need the same keys, since styleOf reads either one by them. The names sea, park and
 * square are also the kinds by which shapes are picked.
 */
const COLOURS = {
  bright: {
    land: '#eef0f2',
    sea: '#b9d8f1',
    park: '#cfe6cb',
    square: '#e2e0da',
    street: '#ffffff',
    edge: '#d9dde2',
    avenue: '#fff3cf',
    rim: '#e3d5a8',
  },
  dark: {
    land: '#14171c',
    sea: '#0d2034',
    park: '#16271c',
    square: '#20242b',
    street: '#2b313a',
    edge: '#14171c',
    avenue: '#454d59',
    rim: '#1c2027',
  },
}

type Look = keyof typeof COLOURS

/** So many points wide at zoom 12 and at zoom 18. */
const width = (far: number, near: number) => [
  'interpolate',
  ['exponential', 1.6],
  ['zoom'],
  12,
  far,
  18,
  near,
]

/**
 * A filter in MapLibre's expression language: it holds for shapes whose "kind" property is one of
 * those given.
 */
const is = (...kinds: string[]) => ['in', ['get', 'kind'], ['literal', kinds]]

/** A style that needs nothing else: no tiles, no letters, no signs. */
function styleOf(look: Look) {
  const colours = COLOURS[look]
  const area = (kind: 'sea' | 'park' | 'square') => ({
    id: kind,
    type: 'fill',
    source: 'ground',
    filter: is(kind),
    paint: {'fill-color': colours[kind]},
  })
  // A street is drawn twice, first wide in the edge colour and then narrower on top. At zoom 18 a
  // lane is 30 over 25, which leaves 2.5 of edge on either side.
  const line = (id: string, kinds: string[], colour: string, wide: unknown[]) => ({
    id,
    type: 'line',
    source: 'ground',
    filter: is(...kinds),
    layout: {'line-cap': 'round', 'line-join': 'round'},
    paint: {'line-color': colour, 'line-width': wide},
  })
  const {land, street, edge, avenue, rim} = colours
  // Layers are painted in this order. The edges of lanes and roads both come before their fills,
  // so no edge cuts across a junction; avenues lie over both.
  return {
    version: 8,
    name: look,
    sources: {
      ground: {
        type: 'geojson',
        data: groundShapes(),
        tolerance: 0.2,
        attribution: '<a href="https://www.openstreetmap.org/copyright">© OpenStreetMap</a>',
      },
    },
    layers: [
      {id: 'land', type: 'background', paint: {'background-color': land}},
      area('sea'),
      area('park'),
      area('square'),
      line('lane-edge', ['lane'], edge, width(0.7, 30)),
      line('road-edge', ['road'], edge, width(1.6, 44)),
      line('lane', ['lane'], street, width(0.5, 25)),
      line('road', ['road'], street, width(1.2, 38)),
      line('avenue-edge', ['avenue'], rim, width(2.8, 58)),
      line('avenue', ['avenue'], avenue, width(2, 50)),
    ],
  }
}

/**
 * The package's folder holds more than these two files, and this test keeps the others from being
 * served.
 */
const RENDERER = /^\/map\/maplibre-gl\.(js|css)$/

/** The ground under the app's map, and the files that draw it. */
export function mapGround() {
  const require = createRequire(import.meta.url)
  const renderer = new AppFiles(dirname(require.resolve('maplibre-gl/dist/maplibre-gl.js')))
  const app = new Hono()
  // The pattern lets through just the two keys of COLOURS, which is what makes the cast to Look
  // hold.
  app.get('/map/styles/:look{bright|dark}', c => {
    c.header('cache-control', 'public, max-age=3600')
    return c.json(styleOf(c.req.param('look') as Look))
  })
  app.get('/map/:file', async (c, next) => {
    if (!RENDERER.test(c.req.path)) return next()
    const accepted = c.req.header('accept-encoding') ?? ''
    return (await renderer.answer(c.req.param('file'), accepted)) ?? next()
  })
  return app
}
