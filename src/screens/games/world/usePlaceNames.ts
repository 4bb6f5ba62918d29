/*
 * Turns the id of a place or a gathering into its translated label, choosing by the kind of either
 * one.
 */
import {useLingui} from '@lingui/react/macro'
import {faceOfRoom} from '@/lib/games/api/rooms'
import {GAME_NAME} from '@/lib/games/hub'
import {type Gatherings, isGathering, type PlaceKind, placeById} from '@/lib/games/places'

/** What the places are called. */
export function usePlaceNames() {
  const {t} = useLingui()
  const names: Record<PlaceKind, string> = {
    sandCircle: t`Sand circle`,
    tent: t({message: 'Tent', context: 'A place'}),
    tea: t`Tea`,
    fire: t`Fire`,
    well: t`Well`,
    souk: t`Souk`,
    caravanserai: t`Caravanserai`,
    pillars: t`Pillars`,
    emirCamp: t`Emir’s camp`,
  }
  return (id: string, gatherings: Gatherings): string => {
    if (!isGathering(id)) {
      const place = placeById(id)
      return place ? names[place.kind] : ''
    }
    const entry = gatherings.get(id)
    // A gathering can vanish while its id is still held; it then has an empty name, as an unknown
    // place does.
    if (!entry) return ''
    if (entry.kind === 'room') {
      // An empty host name falls back to the game's name too, since `||` is used and not `??`.
      const host = faceOfRoom(entry.room)?.name || t(GAME_NAME.sig)
      return t`${host}’s circle`
    }
    if (entry.kind === 'table') return entry.table.name || t`A card table`
    const game = t(GAME_NAME[entry.game])
    return entry.live.title || t`${game}, live`
  }
}
