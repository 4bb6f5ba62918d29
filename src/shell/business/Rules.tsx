/*
 * Shows how a project is booked and saves each change at once, without a button. A change goes
 * through useAsked, which shows it immediately, sends the saves in turn and takes a refused one
 * back.
 */
import {useLingui} from '@lingui/react/macro'
import {useWhyNot} from '@/components/business/why-not'
import * as Toast from '@/components/Toast'
import type {BookingPolicy} from '@/lib/business/api/projects'
import {BookingRules} from '@/screens/business/NewProject/pieces/BookingRules'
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
  const whyNot = useWhyNot()
  const {mutateAsync: save} = useSaveBookingPolicy(id)
  const {shown, ask} = useAsked(policy)
  // Sends only the changed fields. The error that ask throws again after taking the wish back ends
  // here as a toast.
  const change = (changes: Partial<BookingPolicy>) =>
    void ask(changes, () => save(changes)).catch(error =>
      Toast.showError(error, whyNot(error, t`The change was not saved. Please try again.`)),
    )
  return (
    <BookingRules
      testID="projectInstant"
      rules={{
        instant: shown.confirmationMode === 'auto',
        checkIn: hourOf(shown.checkInTime),
        checkOut: hourOf(shown.checkOutTime),
      }}
      isStay={isStay}
      onChange={({instant, checkIn, checkOut}) => {
        // Compared with undefined because false is a real choice and has to be saved as "manual".
        if (instant !== undefined) change({confirmationMode: instant ? 'auto' : 'manual'})
        // An absent or empty time is skipped. "15:00" from the choices is sent as "15:00:00", the
        // form that hourOf cuts back.
        if (checkIn) change({checkInTime: `${checkIn}:00`})
        if (checkOut) change({checkOutTime: `${checkOut}:00`})
      }}
    />
  )
}
