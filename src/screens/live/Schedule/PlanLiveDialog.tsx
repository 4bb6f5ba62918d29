import {useLingui} from '@lingui/react/macro'
import {PLACED, useOnce} from '@/base/useOnce'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {Calendar} from '@/components/bookings/pick-time/Calendar'
import {HalfHours} from '@/components/bookings/pick-time/HalfHours'
import * as Dialog from '@/components/Dialog'
import {EditSheet, useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {FormTitle} from '@/components/forms/FormTitle'
import {Still} from '@/components/forms/Still'
import {Loader} from '@/components/Loader/Loader'
import {Field} from '@/components/studio-kit/Field'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {formatBookingTime} from '@/lib/bookings/when'
import {localDateKey, shiftKey} from '@/lib/days'
import {LONGEST_TITLE, PLANNED_DAYS_AHEAD} from '@/lib/live/limits'
import {useTickEveryMinute} from '@/state/device/tick'
import {useOpenForm} from '@/state/kept-forms'
import {useSureCreateScheduledStreamMutation} from '@/state/live/queries/schedule'
import {firstDay, timesOf, usualTime} from './when'

interface Props {
  control: Dialog.DialogControl
  /** What it is to be called, where that is known. */
  title?: string
}

/** Tells people when one will be live. */
export const PlanLiveDialog = ({control, title}: Props) => (
  <EditSheet fits control={control} testID="planLiveDialog">
    <Planner known={title} />
  </EditSheet>
)

function Planner({known = ''}: {known?: string}) {
  const {t, i18n} = useLingui()
  const {close} = Dialog.useDialogContext()
  const {mutateAsync} = useSureCreateScheduledStreamMutation()
  const {isBusy, once} = useOnce()
  const now = new Date(useTickEveryMinute())
  const first = firstDay(now)
  const {form, isChanged, change} = useOpenForm(`planned live ${known}`, {
    title: known,
    day: first,
    time: '',
  })
  const {title} = form
  useEditUnsaved(isChanged && !!title.trim(), true, isBusy)
  // What was picked may be over since.
  const isOver = form.day < first
  const day = isOver ? first : form.day
  const times = timesOf(day, now)
  const time = times.includes(form.time) ? form.time : usualTime(day, now)!
  const startsAt = new Date(`${day}T${time}`).toISOString()
  const plan = () =>
    mutateAsync({title: title.trim(), startsAt}).then(() => {
      close(() => Toast.show(t`The live is planned`, {type: 'success'}))
      return PLACED
    }, Toast.showError)
  return (
    <Dialog.ScrollableInner label={t`Plan a live`} contentContainerStyle={a.gap_lg}>
      <FormTitle>{t`Plan a live`}</FormTitle>
      <Still isOn={isBusy} style={a.gap_lg}>
        <Field
          testID="plannedTitle"
          label={t`Title of your live`}
          value={title}
          onChangeText={next => change({title: next})}
          maxLength={LONGEST_TITLE}
          returnKeyType="done"
        />
        <Calendar
          first={first}
          last={shiftKey(localDateKey(now), PLANNED_DAYS_AHEAD)}
          from={day}
          onPick={picked => change({day: picked, time})}
        />
        <HalfHours
          key={day}
          times={times}
          chosen={time}
          write={one => formatBookingTime(`${day}T${one}`, i18n.locale)}
          onPick={picked => change({time: picked})}
        />
      </Still>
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
