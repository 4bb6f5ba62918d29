/*
 * Turns the present step of a ride into what the bar shows: a line of text, a priced offer with an
 * action, or null. It is a plain function without state; the facts, words and actions all come
 * from the caller, and only their choice and arrangement happen here. Steps that merely inform go
 * through the line helper, while those with something to decide return a price, a note and an
 * action. In several steps the price slot carries a place or a sentence instead of a sum.
 */
import type {Reading} from '@/components/kit/reading'
import type {AskBarOffer} from '@/state/messages/inbox-island/bar-offer'
import type {RideStep} from '@/state/rides/next'

/** Everything that a step can say on the bar, worked out by the page. */
export interface OfferFacts {
  step: RideStep
  /** The places in words. */
  pickup?: string
  drop?: string
  /** The second line of a search. */
  searching?: string
  /** How many have answered, as the bar says it and as it is read out. */
  answered: {lead: string; label: string}
  /**
   * Used in two steps: as the offer to take in drivers, and as the one on the way in riding. The
   * minutes decide whether minutesText is shown there.
   */
  chosen?: {price: string; minutes: number; minutesText: string; line: string}
  supply?: string
  canReachFurther: boolean
  higher?: string
  time: string
  fare?: {rest: string; label: string}
}

export interface OfferWords {
  locating: string
  whereFrom: string
  whereTo: string
  placeHint: string
  pickupNote: string
  dropNote: string
  goOn: string
  goOnHint: string
  askDrivers: string
  askHint: string
  searching: string
  chooseOne: string
  take: string
  takeHint: string
  nobodyOnline: string
  further: string
  furtherHint: string
  watch: string
  watchHint: string
  nobodyAnswered: string
  higher: string
  again: string
  higherHint: string
  scheduled: string
  /**
   * In the order of the parameters of line, into which it is spread. Where the label is left out,
   * line makes one from the other two.
   */
  watching: [lead: string, rest: string, label?: string]
  onTheWay: string
  arrived: string
}

type Action = 'from' | 'editFrom' | 'to' | 'editTo' | 'driver' | 'further' | 'watch' | 'higher'
export type OfferActions = Record<Action, () => void>

/**
 * Empty parts are dropped first, so no dot is left hanging: '4 min' and 'Driss' give '4 min ·
 * Driss', while an empty text and 'Driss' give just 'Driss'.
 */
const dotted = (...parts: string[]) => parts.filter(Boolean).join(' · ')

/** What the bar of the home offers in each step of a ride; nothing where there is nothing to say. */
export function rideOffer(
  facts: OfferFacts,
  words: OfferWords,
  act: OfferActions,
  listed: Reading['listed'],
): AskBarOffer | null {
  // The label is what is read out. Its default applies only when none is passed, and joins lead
  // and rest: 'searching' and '2 asked' become 'searching, 2 asked'.
  const line = (lead: string, rest?: string, label = listed([lead, rest])): AskBarOffer => ({
    kind: 'line',
    lead,
    rest,
    label,
    hint: '',
  })
  const {chosen} = facts
  switch (facts.step) {
    case 'locating':
      return line(words.locating)
    case 'from':
    case 'to': {
      // Both ends of the ride share one branch, so a change to its shape applies to pickup and
      // drop alike.
      const isFrom = facts.step === 'from'
      const place = isFrom ? facts.pickup : facts.drop
      const edit = isFrom ? act.editFrom : act.editTo
      // Without a place the whole line asks for one, and a press opens the editing. With a place a
      // press goes on to the next step, and editing moves to onEditPrice.
      if (!place) {
        const question = isFrom ? words.whereFrom : words.whereTo
        return {...line(question), hint: words.placeHint, onPress: edit} as AskBarOffer
      }
      return {
        price: place,
        note: isFrom ? words.pickupNote : words.dropNote,
        action: isFrom ? words.goOn : words.askDrivers,
        hint: isFrom ? words.goOnHint : words.askHint,
        onPress: isFrom ? act.from : act.to,
        onEditPrice: edit,
      }
    }
    case 'finding':
      return line(words.searching, facts.searching)
    case 'drivers':
      // Until a driver is chosen the bar says how many have answered, with the caller's own label
      // in place of the joined one.
      if (!chosen) return line(facts.answered.lead, words.chooseOne, facts.answered.label)
      return {
        price: chosen.price,
        note: dotted(chosen.minutesText, chosen.line),
        action: words.take,
        hint: words.takeHint,
        onPress: act.driver,
      }
    case 'none': {
      // Looking further away comes first; watching is offered only once that is no longer
      // possible.
      const next = facts.canReachFurther
        ? {action: words.further, hint: words.furtherHint, onPress: act.further}
        : {action: words.watch, hint: words.watchHint, onPress: act.watch}
      return {price: words.nobodyOnline, note: facts.supply ?? '', ...next}
    }
    case 'nobody':
      // A higher price decides three things here. With '40' it is shown, the action is the one for
      // raising and ready is true; without it the price is empty, the action is again and ready is
      // false. onPress is act.higher both times.
      return {
        price: facts.higher ?? '',
        note: words.nobodyAnswered,
        hint: words.higherHint,
        action: facts.higher ? words.higher : words.again,
        ready: !!facts.higher,
        onPress: act.higher,
      }
    case 'scheduled':
      return line(words.scheduled, facts.time)
    case 'watching':
      return line(...words.watching)
    case 'riding':
      // An empty line counts like no driver: there would be nobody to name.
      if (!chosen?.line) return null
      // Minutes of 0 are left out: 4 gives '4 min · onTheWay' with the words of the test, 0 gives
      // 'onTheWay' alone. The label names the driver and leaves the minutes out in both cases.
      return line(
        chosen.line,
        chosen.minutes > 0 ? dotted(chosen.minutesText, words.onTheWay) : words.onTheWay,
        listed([chosen.line, words.onTheWay]),
      )
    case 'arrived':
      // A fare brings its own spoken label, which replaces the word for the arrival; without one
      // that word serves as both lead and label.
      return line(words.arrived, facts.fare?.rest, facts.fare?.label ?? words.arrived)
    default:
      return null
  }
}
