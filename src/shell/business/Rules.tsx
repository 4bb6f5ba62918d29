import {useLingui} from '@lingui/react/macro'
import {useWhyNot} from '@/components/business/why-not'
import {useHaptics} from '@/components/controls/useHaptics'
import {SheetGroup, SheetSwitchRow} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import type {BookingPolicy} from '@/lib/business/api/projects'
import {CHECK_IN, CHECK_OUT, TimeChips} from '@/screens/business/NewProject/pieces/TimeChips'
import {useSaveBookingPolicy} from '@/state/business/queries/manage'
import {useAsked} from './asked'

interface Props {
  id: string
  policy: BookingPolicy
  isStay: boolean
}

/** "15:00:00" as the choices have it. */
const hourOf = (time?: string | null) => time?.slice(0, 5) ?? ''

/** How people book. Each change is saved as it is made. */
export function Rules({id, policy, isStay}: Props) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const whyNot = useWhyNot()
  const {mutateAsync: save} = useSaveBookingPolicy(id)
  const {shown, ask} = useAsked(policy)
  const change = (changes: Partial<BookingPolicy>) =>
    void ask(changes, () => save(changes)).catch(error =>
      Toast.showError(error, whyNot(error, t`The change was not saved. Please try again.`)),
    )
  const isAuto = shown.confirmationMode === 'auto'
  return (
    <>
      <SheetGroup>
        <SheetSwitchRow
          testID="projectInstant"
          label={t`Confirm automatically`}
          note={
            isAuto
              ? t`A booking is confirmed at once.`
              : t`You look at each booking, and say yes or no.`
          }
          hint={t`Whether bookings wait for you to confirm`}
          value={isAuto}
          onChange={on => {
            haptic('Light')
            change({confirmationMode: on ? 'auto' : 'manual'})
          }}
        />
      </SheetGroup>
      {isStay && (
        <>
          <TimeChips
            label={t`Check-in from`}
            options={CHECK_IN}
            value={hourOf(shown.checkInTime)}
            onPick={time => change({checkInTime: `${time}:00`})}
          />
          <TimeChips
            label={t`Check-out until`}
            options={CHECK_OUT}
            value={hourOf(shown.checkOutTime)}
            onPick={time => change({checkOutTime: `${time}:00`})}
          />
        </>
      )}
    </>
  )
}
