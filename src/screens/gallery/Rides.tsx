import {useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import type {OfferActions} from '@/components/rides/offer'
import {useRideOffer} from '@/components/rides/useRideOffer'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {RideState, RideStep} from '@/state/rides/next'
import {Line} from './pieces'

/**
 * Serves as the chosen driver and as both offers. The second offer is a copy with a bidId and a
 * price of its own, 40 against 35.
 */
const driver = {
  did: 'did:plc:driss',
  bidId: 'b',
  name: 'Driss Sebti',
  car: 'Renault Clio',
  colour: 'Blue',
  plate: '60412-ب-1',
  rating: 4.6,
  minutes: 4,
  price: 35,
}
/**
 * Holds a value for every part that a step may read, so that an entry of STEPS names only what
 * differs. The scheduled time is worked out once, when the module loads: 24 * 3600_000 ms is a day
 * ahead.
 */
const REST: RideState = {
  step: 'from',
  isEditing: false,
  isTrouble: false,
  currency: 'MAD',
  asked: 2,
  lastPrice: 30,
  pickup: {label: 'Rue Souika, Rabat', from: 'device'},
  drop: {label: 'Gare de Rabat-Agdal', from: 'search'},
  offers: [driver, {...driver, bidId: 'c', price: 40}],
  supply: {online: 0, wider: 2},
  scheduled: {id: 's', at: new Date(Date.now() + 24 * 3600_000).toISOString()},
  fare: {amount: 35, currency: 'MAD'},
}
/**
 * A step may stand here twice with different changes, which is why the bars are keyed by index. An
 * explicit undefined matters: it overwrites the pickup of REST, where leaving it out would keep
 * it.
 */
const STEPS: [RideStep, change?: Partial<RideState>][] = [
  ['locating'],
  ['from', {pickup: undefined}],
  ['from'],
  ['to'],
  ['finding'],
  ['drivers'],
  ['drivers', {chosen: driver}],
  ['none'],
  ['nobody'],
  ['scheduled'],
  ['watching'],
  ['riding', {chosen: driver}],
  ['arrived'],
]

/** What the bar of the home says in each step of a ride. */
export function Rides() {
  const [pressed, setPressed] = useState<string>()
  // Reading any property gives a function that stores the property's name, so actions need not be
  // listed here and a new one works at once. The arguments of a call are ignored.
  const act = new Proxy({} as OfferActions, {
    get: (_, name) => () => setPressed(String(name)),
  })
  // The step comes last in the spread, so a change can never replace it.
  return (
    <View style={a.gap_md}>
      {STEPS.map(([step, change], index) => (
        <Bar key={index} ride={{...REST, ...change, step}} act={act} />
      ))}
      <Line>{pressed && <Text>{pressed}</Text>}</Line>
    </View>
  )
}

function Bar({ride, act}: {ride: RideState; act: OfferActions}) {
  const {atoms} = useTheme()
  const {row} = useReading()
  const offer = useRideOffer(ride, act)
  // Some states have nothing for the bar to say, or want a form instead, and leave no row. The
  // check stands after the hooks, which must run in every render.
  if (!offer || offer.kind === 'form') return null
  // A line has a lead and a rest and no button. What is left has a price, a note and an action to
  // press.
  const isLine = offer.kind === 'line'
  return (
    <View
      style={[row, a.align_center, a.gap_md, a.p_md, a.rounded_xl, atoms.bg_contrast_25]}
      accessibilityLabel={isLine ? offer.label : undefined}
    >
      <View style={a.flex_1}>
        <Text style={[a.text_md, a.font_semi_bold]}>{isLine ? offer.lead : offer.price}</Text>
        <Text style={[a.text_sm, atoms.text_contrast_medium]}>
          {isLine ? offer.rest : offer.note}
        </Text>
      </View>
      {!isLine && (
        <Button
          label={offer.action}
          accessibilityHint={offer.hint}
          color="primary"
          size="small"
          onPress={offer.onPress}
        >
          <ButtonText>{offer.action}</ButtonText>
        </Button>
      )}
    </View>
  )
}
