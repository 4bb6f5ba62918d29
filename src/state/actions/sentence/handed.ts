import type {ActionPlace, ActionSlots, ActionVerb} from '@/lib/actions/action'
import {takeHandover} from '@/state/messages/inbox-island/sentence'

/** What was said in the island's field, place for place. Whatever is begun next finds nothing of it. */
export function takeSaid(verb: ActionVerb): ActionSlots {
  const places = (takeHandover(verb)?.places ?? []).map(({text, id, lat, lng}) => {
    if (!text) return undefined
    const isPoint = lat !== undefined && lng !== undefined
    const value: ActionPlace = isPoint
      ? id === 'here'
        ? {id, name: '', lat, lng}
        : {name: text, ...(id && {id}), lat, lng, specific: true}
      : {name: text, said: text}
    return {value, weak: false}
  })
  const [from, where] = places
  // What was not said takes nothing away from what is known already.
  return {
    ...((verb === 'ride' || verb === 'eat') && from && {from}),
    ...(verb === 'ride' && where && {where}),
  }
}

/** Nobody has looked yet where it is: words, or "home" without the house. */
export const isOnlySaid = ({id, said, kind, lat, asTyped}: ActionPlace) =>
  lat === undefined && !asTyped && (said !== undefined || (kind !== undefined && !id))
