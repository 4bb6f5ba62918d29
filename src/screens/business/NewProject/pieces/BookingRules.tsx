import {useLingui} from '@lingui/react/macro'
import {SheetGroup, SheetSwitchRow} from '@/components/MirvakSheet'
import type {ProjectDraft} from '@/lib/business/draft/draft'
import {useHaptics} from '@/state/preferences/useHaptics'
import {CHECK_IN, CHECK_OUT, TimeChips} from './TimeChips'

export type Rules = Pick<ProjectDraft, 'instant' | 'checkIn' | 'checkOut'>

interface Props {
  testID: string
  rules: Rules
  isStay: boolean
  onChange: (rules: Partial<Rules>) => void
}

/** Whether bookings wait for a yes, and from when to when guests of a stay come and go. */
export function BookingRules({testID, rules, isStay, onChange}: Props) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const {instant, checkIn, checkOut} = rules
  return (
    <>
      <SheetGroup>
        <SheetSwitchRow
          testID={testID}
          label={t`Confirm automatically`}
          note={
            instant
              ? t`A booking is confirmed at once.`
              : t`You look at each booking, and say yes or no.`
          }
          hint={t`Whether bookings wait for you to confirm`}
          value={instant}
          onChange={next => {
            haptic('Light')
            onChange({instant: next})
          }}
        />
      </SheetGroup>
      {isStay && (
        <>
          <TimeChips
            label={t`Check-in from`}
            options={CHECK_IN}
            value={checkIn}
            onPick={time => onChange({checkIn: time})}
          />
          <TimeChips
            label={t`Check-out until`}
            options={CHECK_OUT}
            value={checkOut}
            onPick={time => onChange({checkOut: time})}
          />
        </>
      )}
    </>
  )
}
