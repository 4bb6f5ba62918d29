import {Hono} from 'hono'
import {TOWNS} from '../world/towns'

const plain = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase()

/** Further away than the backend knows a town: for what happens then. */
const FAR = {name: 'Zagora', map: 'Zagora زاكورة', region: 'Drâa-Tafilalet', lat: 30.33, lng: -5.84}

/** Finds towns by the beginning of a word of their name, as an open geocoder answers. */
export function geocoder() {
  const app = new Hono()
  app.get('/geocoder/api', c => {
    const {q = '', limit = '15'} = c.req.query()
    const wanted = plain(q)
    const found = [...TOWNS, FAR].filter(({map}) =>
      plain(map)
        .split(' ')
        .some((_, at, words) => words.slice(at).join(' ').startsWith(wanted)),
    )
    const features = found.slice(0, Number(limit)).map(({name, map, region, lat, lng}) => ({
      type: 'Feature',
      geometry: {type: 'Point', coordinates: [lng, lat]},
      properties: {
        osm_type: 'N',
        osm_id: plain(name),
        osm_key: 'place',
        osm_value: 'city',
        type: 'city',
        name: map,
        state: region,
        country: 'Maroc ⵍⵎⵖⵔⵉⴱ المغرب',
        countrycode: 'MA',
      },
    }))
    return c.json({type: 'FeatureCollection', features})
  })
  return app
}
