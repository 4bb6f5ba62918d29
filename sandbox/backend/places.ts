import {Hono} from 'hono'
import {guestsRead, ok, queryOf, type Signed} from '../http/backend'
import {pictureOf} from '../world/market/seed'
import {perWorld} from '../world/per-world'
import {TOWNS} from '../world/towns'
import type {World} from '../world/world'

interface Place {
  name: string
  /** Its town, and how far north and east of its middle it lies, in kilometres. */
  at: [town: string, north: number, east: number]
  address: string
  kind?: 'stay' | 'restaurant' | 'taxi'
  phone?: string
  rating?: [mean: number, count: number]
  picture?: string
  cuisines?: string[]
}

const eat = (place: Place): Place => ({kind: 'restaurant', ...place})

/** What the map knows of these towns. Few of them can be booked in the app. */
const PLACES: Place[] = [
  {
    name: 'Riad Zitoun',
    at: ['Marrakech', 0.4, 0.3],
    address: 'Derb Zitoun 110',
    phone: '+212524000110',
    rating: [4.7, 212],
    picture: 'room noon',
  },
  {name: 'Hôtel des Deux Cigognes', at: ['Marrakech', -0.9, 0.8], address: 'Rue des Remparts 3'},
  {
    name: 'Dar el Qamar',
    at: ['Marrakech', 1.8, -2.1],
    address: 'Route de Fès, km 2',
    phone: '+212524000231',
    rating: [4.1, 38],
  },
  {name: 'Camp of the Seven Palms', at: ['Marrakech', 14, 9], address: 'Route de l’Ourika'},
  {
    name: 'The Blue Shutter',
    at: ['Essaouira', 0.2, -0.1],
    address: 'Rue du Vent 12',
    phone: '+212524000512',
    rating: [4.5, 96],
    picture: 'harbour noon',
  },
  {name: 'Auberge du Phare', at: ['Essaouira', -1.2, 0.6], address: 'Boulevard Mohammed V 40'},
  {
    name: 'Pension Hassan',
    at: ['Rabat', 0.7, 0.2],
    address: 'Avenue Laalou 19',
    phone: '+212537000019',
    rating: [3.9, 51],
  },
  {name: 'دار الياسمين', at: ['Rabat', -0.3, -0.6], address: 'زنقة القناصل 7', picture: 'garden'},
  {name: 'Riad des Tanneurs', at: ['Fès', 0.5, 0.4], address: 'Talaa Kebira 80', rating: [4.3, 77]},
  {name: 'Hôtel du Détroit', at: ['Tanger', 0.3, 0.9], address: 'Rue du Port 4'},
  {name: 'Dar Argan', at: ['Agadir', 2.2, -0.4], address: 'Avenue du 20 Août 15'},
  eat({
    name: 'Chez Lalla Fatima',
    at: ['Marrakech', 0.1, 0.2],
    address: 'Rue Bab Agnaou 9',
    phone: '+212524000909',
    rating: [4.6, 340],
    cuisines: ['moroccan'],
  }),
  eat({
    name: 'The Sardine Counter',
    at: ['Essaouira', -0.2, -0.4],
    address: 'Port, stand 14',
    rating: [4.8, 128],
    cuisines: ['fish'],
  }),
  eat({
    name: 'Café de la Gare',
    at: ['Rabat', 0.1, 0.5],
    address: 'Avenue Mohammed V 2',
    phone: '+212537000002',
    cuisines: ['cafe'],
  }),
  {
    name: 'Petits Taxis de l’Agdal',
    at: ['Rabat', -1.6, -1.1],
    address: 'Avenue de France',
    kind: 'taxi',
    phone: '+212537000777',
  },
]

const KM_PER_DEGREE = 111.32
const radians = (degrees: number) => (degrees * Math.PI) / 180

export const placesOf = perWorld(world =>
  PLACES.map((place, index) => {
    const [town, north, east] = place.at
    const {lat, lng} = TOWNS.find(({name}) => name === town)!
    const {name, address, kind = 'stay', phone = null, rating, picture, cuisines = []} = place
    const id = `place-${index + 1}`
    return {
      id,
      name,
      address,
      city: town,
      kind,
      phone,
      cuisines,
      country: 'MA',
      lat: lat + north / KM_PER_DEGREE,
      lng: lng + east / (KM_PER_DEGREE * Math.cos(radians(lat))),
      rating: rating?.[0] ?? null,
      ratings_count: rating?.[1] ?? null,
      price_level: null,
      website: null,
      claimed_did: null,
      open_now: null,
      photo_urls: [],
      photos: picture ? [pictureOf(world, [picture, 'wide'], id)] : [],
      source: 'map',
      attribution: '© OpenStreetMap',
    }
  }),
)

/** Places around a point, whether they sell anything here or not. */
export function places(world: World) {
  const app = new Hono<Signed>()
  app.use(guestsRead(world))
  app.get('/near', c => {
    const query = queryOf(c)
    const lat = query.number('lat')
    const lng = query.number('lng')
    const km = query.number('km')
    const kind = query.textOr('kind', '')
    const away = (place: {lat: number; lng: number}) =>
      KM_PER_DEGREE * Math.hypot(place.lat - lat, (place.lng - lng) * Math.cos(radians(lat)))
    const near = placesOf(world)
      .map(place => ({...place, km: Math.round(away(place) * 10) / 10}))
      .filter(place => place.km <= km && (!kind || place.kind === kind))
      .toSorted((a, b) => a.km - b.km)
    return ok(c, {places: near.slice(0, query.limit(20))})
  })
  return app
}
