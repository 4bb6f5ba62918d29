import {expect, test} from 'vitest'
import {readingOf} from '@/components/kit/reading'
import {type OfferActions, type OfferFacts, type OfferWords, rideOffer} from './offer'

/** Each word is its own name. */
const words = new Proxy({} as OfferWords, {
  // The watching entry has to be a list, since rideOffer spreads it into lead, rest and label; a
  // plain string would be spread letter by letter.
  get: (_, name) => (name === 'watching' ? ['lead', 'rest', 'label'] : String(name)),
})
/**
 * Shared by all rows and never emptied, so only its last entry says something about the call just
 * made.
 */
const actions: string[] = []
const act = new Proxy({} as OfferActions, {get: (_, name) => () => actions.push(String(name))})
const chosen = {price: '35', minutes: 4, minutesText: '4 min', line: 'Driss'}

// A row holds the facts that differ from the defaults, and what has to come out. Null stands for
// no offer at all, as for riding without a chosen driver.
test.each<[Partial<OfferFacts>, object | null]>([
  [{step: 'locating'}, {lead: 'locating', label: 'locating'}],
  [{step: 'from'}, {lead: 'whereFrom', onPress: 'editFrom'}],
  [
    {step: 'from', pickup: 'Home'},
    {price: 'Home', onPress: 'from', onEditPrice: 'editFrom'},
  ],
  [{step: 'to'}, {lead: 'whereTo', onPress: 'editTo'}],
  [
    {step: 'to', drop: 'Work'},
    {price: 'Work', onPress: 'to', onEditPrice: 'editTo'},
  ],
  [
    {step: 'finding', searching: '2 asked'},
    {rest: '2 asked', label: 'searching, 2 asked'},
  ],
  [{step: 'finding'}, {label: 'searching'}],
  [{step: 'drivers'}, {lead: '2 answered', rest: 'chooseOne', label: 'two, choose'}],
  [
    {step: 'drivers', chosen},
    {price: '35', note: '4 min · Driss', onPress: 'driver'},
  ],
  [
    {step: 'none', canReachFurther: true},
    {price: 'nobodyOnline', onPress: 'further'},
  ],
  [{step: 'none'}, {action: 'watch', onPress: 'watch'}],
  [
    {step: 'nobody', higher: '40'},
    {price: '40', action: 'higher', ready: true},
  ],
  [{step: 'nobody'}, {action: 'again', ready: false, onPress: 'higher'}],
  [{step: 'scheduled', time: '08:00'}, {label: 'scheduled, 08:00'}],
  [{step: 'watching'}, {lead: 'lead', rest: 'rest', label: 'label'}],
  [{step: 'riding'}, null],
  [
    {step: 'riding', chosen},
    {rest: '4 min · onTheWay', label: 'Driss, onTheWay'},
  ],
  [
    {step: 'riding', chosen: {...chosen, minutes: 0}},
    {lead: 'Driss', rest: 'onTheWay'},
  ],
  [{step: 'arrived'}, {label: 'arrived'}],
  [
    {step: 'arrived', fare: {rest: '35', label: 'It costs 35'}},
    {rest: '35', label: 'It costs 35'},
  ],
])('%j', (facts, expected) => {
  // Two different texts, to show that the drivers step takes its label from here and does not
  // build one from lead and rest.
  const answered = {lead: '2 answered', label: 'two, choose'}
  const offer = rideOffer(
    {step: 'from', canReachFurther: false, time: '', answered, ...facts},
    words,
    act,
    readingOf(false).listed,
  )
  // Functions can't be compared usefully, so each is called and replaced by the name it recorded:
  // an onPress that is act.editFrom turns into 'editFrom'.
  const named = Object.entries(offer ?? {}).map(([name, value]) => {
    if (typeof value !== 'function') return [name, value]
    value()
    return [name, actions.at(-1)]
  })
  // Fields that a row leaves out are not checked, as toMatchObject compares only those it is
  // given.
  if (expected) expect(Object.fromEntries(named)).toMatchObject(expected)
  else expect(offer).toBeNull()
})
