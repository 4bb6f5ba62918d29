/*
 * Gathers what a ride has reached so far into one set of facts and one set of wordings, and hands
 * both to `rideOffer`. Amounts, counts and times are turned into finished text here, in the
 * reader's language. A ride that is meant for later swaps two of the wordings just before the
 * call.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useReading} from '@/components/kit/reading'
import {moneyText} from '@/components/studio-kit/Money'
import {vehicleWord} from '@/lib/rides/drive/vehicles'
import {laterOf} from '@/lib/rides/later'
import {higherPrice} from '@/lib/rides/price'
import {soonText} from '@/lib/strings/dates'
import type {RideState} from '@/state/rides/next'
import {type OfferActions, type OfferFacts, type OfferWords, rideOffer} from './offer'
import {useSilence} from './useSilence'

/**
 * Two entries depend on `useSilence`: the hint under `watch` and the text of `watching`. With
 * notifications off, both carry the sentence about that, so nobody is promised a notification that
 * the phone would hold back.
 */
function useOfferWords(): OfferWords {
  const {t} = useLingui()
  const silence = useSilence()
  return {
    locating: t`One moment…`,
    whereFrom: t`Where are you?`,
    whereTo: t`Where to?`,
    placeHint: t`Chooses a place`,
    pickupNote: t`You will be picked up here`,
    dropNote: t`You want to go here`,
    goOn: t`Continue`,
    goOnHint: t`Continues to where you want to go`,
    askDrivers: t`Ask for a driver`,
    askHint: t`Drivers near you name their price`,
    searching: t`Looking for a driver`,
    chooseOne: t`Choose one`,
    take: t`Take`,
    takeHint: t`The driver sets out at once`,
    nobodyOnline: t`Nobody online`,
    nobodyAnswered: t`Nobody answered`,
    further: t`Ask further away`,
    furtherHint: t`They take longer to reach you`,
    watch: t`Tell me`,
    watchHint: silence ?? t`Sends you a notification`,
    higher: t`Offer this`,
    again: t`Ask again`,
    higherHint: t`Asks the drivers near you again`,
    scheduled: t`Your ride is booked`,
    onTheWay: t`on the way`,
    arrived: t`You have arrived`,
    watching: silence
      ? [t`No driver yet`, silence]
      : [
          t`No driver yet`,
          t`You will hear when one comes online`,
          t`No driver yet. You will hear when one comes online.`,
        ],
  }
}

/** What the bar of the home says of this ride. */
export function useRideOffer(ride: RideState, act: OfferActions) {
  const {t, i18n} = useLingui()
  const {inLine, listed} = useReading()
  const words = useOfferWords()
  const {chosen, offers, supply, fare, asked} = ride
  // A fare brings its own currency; the other amounts fall back to the ride's.
  const money = (amount: number, currency = ride.currency ?? '') =>
    moneyText(amount, currency, i18n.locale).shown
  // Stays undefined when there is no higher price to offer, and the fact below is then left
  // undefined rather than formatted.
  const higher = higherPrice(ride.lastPrice)
  const paid = fare && money(fare.amount, fare.currency)
  // A count of zero is treated like a missing one for `asked` and `supply.wider`: no sentence is
  // made, and `canReachFurther` is false. With `wider` at 3 the sentence names 3 drivers and
  // `canReachFurther` is true.
  const facts: OfferFacts = {
    step: ride.step,
    pickup: ride.pickup?.label,
    drop: ride.drop?.label,
    searching: asked
      ? t`${plural(asked, {one: '# driver was asked.', other: '# drivers were asked.'})}`
      : undefined,
    answered: {
      lead: t`${plural(offers.length, {one: '# driver has answered', other: '# drivers have answered'})}`,
      label: t`${plural(offers.length, {
        one: '# driver has answered. Choose one.',
        other: '# drivers have answered. Choose one.',
      })}`,
    },
    chosen: chosen && {
      price: money(chosen.price),
      minutes: chosen.minutes,
      minutesText: t`${chosen.minutes} min`,
      line: inLine(chosen.name, vehicleWord(t, chosen.car)),
    },
    supply: supply?.wider
      ? t`${plural(supply.wider, {
          one: '# driver is a little further away.',
          other: '# drivers are a little further away.',
        })}`
      : undefined,
    canReachFurther: (supply?.wider ?? 0) > 0,
    higher: higher === undefined ? undefined : money(higher),
    time: ride.scheduled?.at ? soonText(i18n, ride.scheduled.at) : '',
    fare: paid ? {rest: paid, label: t`You have arrived. The ride costs ${paid}.`} : undefined,
  }
  const later = laterOf(ride)
  const at = later && soonText(i18n, later)
  // Without a later time this is falsy, and spreading it below adds nothing.
  const booking = at && {
    askDrivers: t`Book for ${at}`,
    askHint: t`Drivers are asked shortly before. Then you choose one.`,
  }
  // `booking` has to be spread after `words`, or the plain `askDrivers` and `askHint` would win
  // over the booking ones.
  return rideOffer(facts, {...words, ...booking}, act, listed)
}
