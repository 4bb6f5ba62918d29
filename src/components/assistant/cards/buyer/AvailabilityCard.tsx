import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useStore} from '@/base/store'
import {useIsHere} from '@/base/useIsHere'
import {ZoneNote} from '@/components/bookings/pick-time/ZoneNote'
import {useRow} from '@/components/kit/row'
import {Pill} from '@/components/studio-kit/pills'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {ConfirmationCard as Asked, AvailabilityCard as Times} from '@/lib/assistant/cards/card'
import {formatBookingTime} from '@/lib/bookings/when'
import {cardRun} from '@/state/assistant/card-runs'
import {choiceOf, holdSlot} from '@/state/assistant/cards/buyer'
import {dayTitle} from '@/state/assistant/cards/buyer-texts'
import {useIsInSight} from '@/state/shell/in-sight'
import {useRevealed} from '../reveal'
import {ConfirmationCard} from './ConfirmationCard'
import {Line, Trouble} from './Line'

/** Stands in for a confirmation as long as there is none. */
const NOBODY = {}

const useIsOpen = (confirmation?: Asked) => {
  const {state} = cardRun(confirmation ?? NOBODY).outcome.useValue()
  return state !== 'done' && state !== 'dismissed'
}

/** The free times of a day. A tap keeps one, and asks for the yes to it. */
export function AvailabilityCard({card}: {card: Times}) {
  const {t, i18n} = useLingui()
  const row = useRow()
  const {slots = [], date, tz} = card
  const choice = useStore(choiceOf(card))
  const {startsAt, isHolding, confirmation, error} = choice
  const isOpen = useIsOpen(confirmation)
  const asked = useRevealed(confirmation)
  const isInSight = useIsHere(useIsInSight())
  return (
    <View style={a.gap_md}>
      <Text accessibilityRole="header" style={[a.text_md, a.font_semi_bold]}>
        {dayTitle(i18n, date, tz)}
      </Text>
      {!!tz && <ZoneNote timeZone={tz} at={slots.map(({startsAt}) => startsAt)} />}
      {slots.length ? (
        <View style={[row, a.flex_wrap, a.gap_sm]}>
          {slots.map(slot => (
            <Pill
              key={slot.startsAt}
              label={formatBookingTime(slot.startsAt, i18n.locale, tz)}
              selected={isOpen && slot.startsAt === startsAt}
              accessibilityHint={t`Keeps this time for you`}
              onPress={() => void holdSlot(card, slot, isInSight)}
            />
          ))}
        </View>
      ) : (
        <Line text={t`No free times`} />
      )}
      {isHolding && <Line text={t`Keeping this time for you`} />}
      {!!error && <Trouble text={error} of={choice} />}
      {confirmation && (
        <View {...asked}>
          <ConfirmationCard card={confirmation} />
        </View>
      )}
    </View>
  )
}
