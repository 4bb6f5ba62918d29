/*
 * Holds the fixed zones and offices of the seed and turns a zone's corners into GeoJSON. Other
 * seed data refers to ZONES and OFFICES by position, so their order is part of the data.
 */
import type {GeoPolygon} from '@/lib/distribution/api/types'
import {pointAt, type Spot} from '../../world/streets'

interface Zone {
  name: string
  commune: string
  color: string
  /** Its corners, in kilometres from the middle of Rabat. Two were never drawn. */
  corners?: Spot[]
}

/** Colours of new zones, one after the other. */
export const COLOURS = ['teal', 'amber', 'violet', 'rose', 'lime', 'sky', 'orange']

const zone = (name: string, commune: string, color: string, corners?: Spot[]): Zone => ({
  name,
  commune,
  color,
  corners,
})

/**
 * New zones belong at the end: staff posts name their zones by index, so 2 means L’Océan and 8
 * الملاح, and one put in between would move people elsewhere.
 */
export const ZONES: Zone[] = [
  zone('Médina', 'Rabat', 'teal', [
    ...([
      [-1.35, 0.1],
      [-0.15, 0.3],
      [-0.05, 1.1],
    ] as Spot[]),
    ...([
      [-0.6, 1.45],
      [-1.4, 0.85],
    ] as Spot[]),
  ]),
  zone('Hassan', 'Rabat', 'amber', [
    ...([
      [-0.95, 0],
      [-0.1, 0.22],
      [0.9, 0.75],
    ] as Spot[]),
    ...([
      [1.2, 0.25],
      [0.7, -0.75],
      [-0.95, -0.85],
    ] as Spot[]),
  ]),
  zone('L’Océan', 'Rabat', 'violet', [
    ...([
      [-2.7, -0.65],
      [-1.1, -0.05],
      [-1.45, 0.8],
      [-2.4, 0.1],
    ] as Spot[]),
  ]),
  zone('Agdal', 'Rabat', 'rose', [
    ...([
      [-3.1, -2],
      [-1.7, -1.2],
      [-1.05, -2.4],
    ] as Spot[]),
    ...([
      [-1.8, -3.5],
      [-3, -3.3],
    ] as Spot[]),
  ]),
  zone('حي الرياض', 'Rabat', 'lime', [
    ...([
      [-3.5, -3.6],
      [-1.9, -3.7],
      [-1.2, -4.4],
      [-1.7, -5],
      [-3.2, -4.7],
    ] as Spot[]),
  ]),
  zone('سلا المدينة', 'Salé', 'sky', [
    [1, 1.6],
    [2.1, 1.9],
    [1.7, 2.9],
    [0.6, 2.7],
  ]),
  zone('Tabriquet', 'Salé', 'orange', [
    [2.15, 1.9],
    [3.4, 2.4],
    [3, 3.6],
    [1.75, 2.95],
  ]),
  zone('Sidi Belyout', 'Casablanca', 'teal'),
  zone('الملاح', 'Essaouira', 'amber'),
]

/**
 * GeoJSON wants a closed ring, so the first corner is repeated at the end: four corners become
 * five positions. Needs at least one corner.
 */
export function polygonOf(corners: Spot[]): GeoPolygon {
  const ring = [...corners, corners[0]].map((corner): [number, number] => {
    const {lat, lng} = pointAt(corner)
    // Longitude comes first in GeoJSON. Five decimals are about a metre, and Number turns the text
    // of toFixed back into a number.
    return [Number(lng.toFixed(5)), Number(lat.toFixed(5))]
  })
  return {type: 'Polygon', coordinates: [ring]}
}

/**
 * Staff posts refer to these by index as well, so 2 is the office in Salé.
 */
export const OFFICES = [
  {name: 'Rabat Centre', commune: 'Rabat'},
  {name: 'Agdal', commune: 'Rabat'},
  {name: 'مكتب سلا', commune: 'Salé'},
  {name: 'Casablanca', commune: 'Casablanca'},
]
