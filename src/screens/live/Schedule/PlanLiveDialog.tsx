import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {PLACED, useOnce} from '@/base/useOnce'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {Calendar} from '@/components/bookings/pick-time/Calendar'
import {HalfHours} from '@/components/bookings/pick-time/HalfHours'
import * as Dialog from '@/components/Dialog'
import {Loader} from '@/components/Loader/Loader'
import {Field} from '@/components/orders/address-form/Field'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {formatBookingTime} from '@/lib/bookings/when'
import {localDateKey, shiftKey} from '@/lib/days'
import {LONGEST_TITLE, PLANNED_DAYS_AHEAD} from '@/lib/live/limits'
import {useCreateScheduledStreamMutation} from '@/state/live/queries/schedule'
import {timesOf, usualTime} from './when'

/** Tells people when one will be live. */
export const PlanLiveDialog = ({control}: {control: Dialog.DialogControl}) => (
  <Dialog.Outer control={control} testID="planLiveDialog">
    <Dialog.Handle />
    <Planner />
  </Dialog.Outer>
)

function Planner() {
  const {t, i18n} = useLingui()
  const {close} = Dialog.useDialogContext()
  const {mutateAsync} = useCreateScheduledStreamMutation()
  const {isBusy, once} = useOnce()
  const [title, setTitle] = useState('')
  const [today] = useState(() => localDateKey(new Date()))
  const [first] = useState(() => (timesOf(today).length ? today : shiftKey(today, 1)))
  const [day, setDay] = useState(first)
  const [time, setTime] = useState(() => usualTime(first)!)
  const startsAt = new Date(`${day}T${time}`).toISOString()
  const plan = () =>
    mutateAsync({title: title.trim(), startsAt}).then(() => {
      close(() => Toast.show(t`The live is planned`, {type: 'success'}))
      return PLACED
    }, Toast.showError)
  return (
    <Dialog.ScrollableInner label={t`Plan a live`} contentContainerStyle={a.gap_lg}>
      <Dialog.HeaderText>{t`Plan a live`}</Dialog.HeaderText>
      <Field
        testID="plannedTitle"
        label={t`Title of your live`}
        value={title}
        onChange={setTitle}
        maxLength={LONGEST_TITLE}
        returnKeyType="done"
      />
      <Calendar
        first={first}
        last={shiftKey(today, PLANNED_DAYS_AHEAD)}
        from={day}
        onPick={picked => {
          setDay(picked)
          if (!timesOf(picked).includes(time)) setTime(usualTime(picked)!)
        }}
      />
      <HalfHours
        key={day}
        times={timesOf(day)}
        chosen={time}
        write={one => formatBookingTime(`${day}T${one}`, i18n.locale)}
        onPick={setTime}
      />
      <Button
        testID="savePlannedLive"
        label={t`Plan it`}
        size="large"
        color="primary"
        disabled={!title.trim() || isBusy}
        onPress={() => once(plan)}
      >
        <ButtonText>{t`Plan it`}</ButtonText>
        {isBusy && <ButtonIcon icon={Loader} />}
      </Button>
    </Dialog.ScrollableInner>
  )
}
