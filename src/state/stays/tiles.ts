import {type ActionSlots, GUESTS, type SentenceAction} from '@/lib/actions/action'
import {dateFromKey} from '@/lib/days'
import {rankStays, type Stay} from '@/lib/stays/stay'
import {matches} from '@/lib/strings/find'
import {type StaySearch, useStaySearch} from '@/state/stays/queries/search'

/** How many sleep there, as long as nobody has said. */
export const guestsOf = ({guests}: ActionSlots): number => guests?.value ?? GUESTS

/** Until its town is known, "here" would be everywhere. */
const isFindingTown = ({where}: ActionSlots, typed: string) =>
  !typed && where?.value.id === 'here' && !where.value.city

/** What the sentence asks for. What is typed looks everywhere, as soon as the nights are known. */
export function searchOf(slots: ActionSlots, typed = ''): StaySearch {
  const place = slots.where?.value
  // Without nights and a town, nothing is asked for.
  const nights = isFindingTown(slots, typed) ? undefined : slots.nights
  const isEverywhere = typed !== '' && nights !== undefined
  const where = !isEverywhere && (place?.name || place?.city) ? place : undefined
  return {
    where: (where?.specific ? where.city : where?.name) ?? '',
    city: where?.city,
    from: nights && dateFromKey(nights.value.from),
    to: nights && dateFromKey(nights.value.to),
    guests: guestsOf(slots),
  }
}

/** Those in whose words the typed ones stand. */
export const filterStays = (stays: readonly Stay[], typed: string) =>
  stays.filter(({title, area, address, about}) => matches(typed, title, area, address, about))

/** The beds for a tab's sentence, and for what is typed over it. */
export function useStayTiles(action: SentenceAction | undefined, typed: string) {
  const slots = action?.slots ?? {}
  const search = useStaySearch(searchOf(slots, typed))
  const {isLoading, isRefreshing, isError, error, refetch} = search
  const text = typed || slots.where?.value.name || ''
  const isFinding = isFindingTown(slots, typed)
  return {
    stays: action && !isFinding ? rankStays(filterStays(search.stays, typed), text) : [],
    loading: action !== undefined && (isLoading || isFinding),
    isRefreshing,
    isError,
    error,
    refetch,
  }
}
