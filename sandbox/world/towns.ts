interface TownOnMap {
  name: string
  /** As maps write it, in each script. */
  map: string
  /** Where English has a name of its own. */
  english?: string
  region: string
  lat: number
  lng: number
}

/** The towns of this world, and where they lie. */
export const TOWNS: TownOnMap[] = [
  {name: 'Rabat', map: 'Rabat ⵔⴱⴰⵟ الرباط', region: 'Rabat-Salé-Kénitra', lat: 34.02, lng: -6.83},
  {
    name: 'Casablanca',
    map: 'Casablanca ⵜⵉⴳⵎⵉ ⵜⵓⵎⵍⵉⵍⵜ الدار البيضاء',
    region: 'Casablanca-Settat',
    lat: 33.57,
    lng: -7.59,
  },
  {
    name: 'Fès',
    map: 'Fès ⴼⴰⵙ فاس',
    english: 'Fez',
    region: 'Fès-Meknès',
    lat: 34.03,
    lng: -5.0,
  },
  {
    name: 'Meknès',
    map: 'Meknès ⴰⵎⴽⵏⴰⵙ مكناس',
    region: 'Fès-Meknès',
    lat: 33.895,
    lng: -5.555,
  },
  {
    name: 'Marrakech',
    map: 'Marrakech ⵎⵕⵕⴰⴽⵛ مراكش',
    region: 'Marrakech-Safi',
    lat: 31.63,
    lng: -7.99,
  },
  {
    name: 'Essaouira',
    map: 'Essaouira ⵜⴰⵚⵚⵓⵔⵜ الصويرة',
    region: 'Marrakech-Safi',
    lat: 31.51,
    lng: -9.77,
  },
  {name: 'Tanger', map: 'Tanger ⵟⴰⵏⵊⴰ طنجة', region: 'Tanger-Tétouan', lat: 35.76, lng: -5.83},
  {
    name: 'Chefchaouen',
    map: 'Chefchaouen ⴰⵛⴰⵡⴻⵏ شفشاون',
    region: 'Tanger-Tétouan',
    lat: 35.17,
    lng: -5.27,
  },
  {name: 'Agadir', map: 'Agadir ⴰⴳⴰⴷⵉⵔ أكادير', region: 'Souss-Massa', lat: 30.42, lng: -9.6},
  {
    name: 'Ouarzazate',
    map: 'Ouarzazate ⵡⴰⵔⵣⴰⵣⴰⵜ ورزازات',
    region: 'Drâa-Tafilalet',
    lat: 30.92,
    lng: -6.9,
  },
]
