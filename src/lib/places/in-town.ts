import {townsIn} from '@/lib/sentences/towns'
import {plainText} from '@/lib/strings/plain'
import {type PlaceHit, type Point, searchPlaces} from './geocode'
import {kmApart} from './label'

const SUBURB_KM = 20

/** "Taza" is no part of "Tazarine". */
const inWords = (text: string) => ` ${plainText(text).replace(/[^\p{L}\p{N}]+/gu, ' ')} `

const listed = ({city, latinCity}: PlaceHit) => townsIn([city, latinCity].join())

/**
 * The first of a map's places that lies in the town of an address: many towns have a street of that name. Some people write
 * their quarter in place of the town, and the map calls some suburbs by their own names.
 */
export async function findInTown(hits: readonly PlaceHit[], town: string, near?: Point) {
  if (!hits.length || !town.trim()) return hits[0]
  const asked = townsIn(town)
  const isNamed = (hit: PlaceHit) =>
    listed(hit).some(one => asked.includes(one)) ||
    (!!hit.city && inWords(town).includes(inWords(hit.city)))
  const named = hits.find(isNamed)
  if (named) return named
  // What the app doesn't list is a quarter, or a town itself: the map knows.
  const areas = await searchPlaces(asked[0] ?? town, {scope: 'area', near})
  // Out in the country it often tells no town.
  return hits.find(hit =>
    asked.length || !hit.city
      ? !listed(hit).length && areas.some(area => kmApart(area, hit) <= SUBURB_KM)
      : areas.some(({city}) => city === hit.city),
  )
}
