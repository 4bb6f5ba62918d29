import {Hono} from 'hono'
import {plainText} from '@/lib/strings/plain'
import {DISTRICTS, houseAt, STREETS, type Street} from '../world/streets'
import {TOWNS} from '../world/towns'

/** The parts of "Rabat-Agdal" are words of their own. */
const plain = (text: string) => plainText(text.replaceAll('-', ' '))

/** Further away than the backend knows a town: for what happens then. */
const FAR = {name: 'Zagora', map: 'Zagora زاكورة', region: 'Drâa-Tafilalet', lat: 30.33, lng: -5.84}
const SALE = {name: 'Salé', map: 'Salé سلا', region: 'Rabat-Salé-Kénitra', lat: 34.045, lng: -6.812}
const DAKHLA = {
  name: 'Dakhla',
  map: 'Dakhla الداخلة',
  region: 'Dakhla-Oued Ed-Dahab',
  lat: 23.685,
  lng: -15.958,
}

const PLACES: (typeof TOWNS)[number][] = [...TOWNS, SALE, FAR, DAKHLA]

const KM_PER_DEGREE = 111.32
const MOROCCO = {country: 'Maroc ⵍⵎⵖⵔⵉⴱ المغرب', countrycode: 'MA'}

interface Feature {
  type: 'Feature'
  geometry: {type: 'Point'; coordinates: [lng: number, lat: number]}
  properties: Record<string, string>
}

const feature = (at: {lat: number; lng: number}, properties: Record<string, string>): Feature => ({
  type: 'Feature',
  geometry: {type: 'Point', coordinates: [at.lng, at.lat]},
  properties: {...properties, ...MOROCCO},
})

/** Towns by the beginning of a word of their name. */
function townsFor(wanted: string): Feature[] {
  const begins = (map: string) =>
    plain(map)
      .split(' ')
      .some((_, at, words) => words.slice(at).join(' ').startsWith(wanted))
  return PLACES.flatMap(({name, map, english = '', region, lat, lng}) => {
    const said = [map, english].find(begins)
    if (!said) return []
    return feature(
      {lat, lng},
      {
        osm_type: 'N',
        osm_id: plain(name),
        osm_key: 'place',
        osm_value: 'city',
        type: 'city',
        name: said,
        state: region,
      },
    )
  })
}

const TOWN_NAMES = {
  Rabat: 'Rabat ⵔⴱⴰⵟ الرباط',
  Salé: 'Salé سلا',
  Fès: 'Fès ⴼⴰⵙ فاس',
  Essaouira: 'Essaouira الصويرة',
}

/** By words in any order, one of them of the name itself; a number is that of a house. */
function streetsFor(wanted: string): Feature[] {
  // A whole address also has its postal code and its country.
  const words = wanted.split(/[\s,،]+/).filter(word => word && !/^(\d{5}|ma)$/.test(word))
  const number = words.find(word => /^\d+$/.test(word))
  const others = words.filter(word => word !== number)
  const matches = ({name, arabic, district, city}: Street) => {
    const own = plain(`${name} ${arabic}`).split(' ')
    const around = [
      ...own,
      ...plain(`${district} ${DISTRICTS[district]} ${TOWN_NAMES[city]}`).split(' '),
    ]
    const isIn = (all: string[]) => (word: string) => all.some(one => one.startsWith(word))
    return others.some(isIn(own)) && others.every(isIn(around))
  }
  return STREETS.filter(matches).map(street => streetFeature(street, number))
}

function streetFeature(street: Street, number?: string): Feature {
  const {name, arabic, city, to} = street
  const district = `${street.district} ${DISTRICTS[street.district]}`
  const house = to && number
  const both = `${name} ${arabic}`
  return feature(houseAt(street, house ? Number(house) : undefined), {
    osm_type: 'W',
    osm_id: plain(name) + (house ?? ''),
    district,
    city: TOWN_NAMES[city],
    ...(house
      ? {osm_key: 'building', osm_value: 'yes', type: 'house', street: both, housenumber: house}
      : {osm_key: to ? 'highway' : 'place', type: to ? 'street' : 'house', name: both}),
  })
}

/** Enough of them to tell the closest street. */
const HOUSES = [0, 50, 100, 150, 199]
/** What lies further from any street is only in its town. */
const NEXT_KM = 1

/** Answers as an open geocoder does: towns, then streets, the close ones first. A point is in a street, or in a town. */
export function geocoder() {
  const app = new Hono()
  app.get('/geocoder/api', c => {
    const {q = '', limit = '15', lat, lon} = c.req.query()
    const layers = c.req.queries('layer') ?? []
    const wanted = plain(q).trim()
    const away = ({geometry}: Feature) => {
      const [lng, north] = geometry.coordinates
      return lat && lon ? Math.hypot(lng - Number(lon), north - Number(lat)) : 0
    }
    const towns = !layers.length || layers.includes('city') ? townsFor(wanted) : []
    const streets = !layers.length || layers.includes('street') ? streetsFor(wanted) : []
    const found = [...towns, ...streets.toSorted((a, b) => away(a) - away(b))]
    return c.json({type: 'FeatureCollection', features: found.slice(0, Number(limit))})
  })
  app.get('/geocoder/reverse', c => {
    const {lat, lon, radius = '1'} = c.req.query()
    const away = (at: {lat: number; lng: number}) =>
      Math.hypot(at.lng - Number(lon), at.lat - Number(lat)) * KM_PER_DEGREE
    const [closest] = STREETS.map(street => ({
      street,
      km: Math.min(...HOUSES.map(number => away(houseAt(street, number)))),
    })).toSorted((a, b) => a.km - b.km)
    const town = PLACES.find(place => away(place) <= Number(radius))
    const found =
      closest.km <= Math.min(NEXT_KM, Number(radius))
        ? streetFeature(closest.street)
        : town && feature(town, {osm_value: 'city', type: 'city', name: town.map})
    return c.json({type: 'FeatureCollection', features: found ? [found] : []})
  })
  return app
}
