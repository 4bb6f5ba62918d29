import {useLingui} from '@lingui/react/macro'
import {useHaptics} from '@/components/controls/useHaptics'
import {SheetGroup, SheetSwitchRow} from '@/components/MirvakSheet'
import type {ProjectDraft} from '@/lib/business/draft/draft'
import {Ask} from '../Ask'
import {CHECK_IN, CHECK_OUT, TimeChips} from '../pieces/TimeChips'

type Rules = Pick<ProjectDraft, 'instant' | 'checkIn' | 'checkOut'>

interface Props extends Rules {
  kind: ProjectDraft['kind']
  onChange: (rules: Partial<Rules>) => void
}

export function RulesStep({kind, instant, checkIn, checkOut, onChange}: Props) {
  const {t} = useLingui()
  const haptic = useHaptics()
  return (
    <Ask question={t`How do people book?`} note={t`You can change this at any time.`}>
      <SheetGroup>
        <SheetSwitchRow
          testID="wizardInstant"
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
      {kind === 'stay' && (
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
    </Ask>
  )
}
