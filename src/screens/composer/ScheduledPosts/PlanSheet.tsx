import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {Calendar} from '@/components/bookings/pick-time/Calendar'
import {HalfHours} from '@/components/bookings/pick-time/HalfHours'
import * as Dialog from '@/components/Dialog'
import {EditSheet, useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {SendButton} from '@/components/forms/buttons'
import {FormError} from '@/components/forms/FormError'
import {Still} from '@/components/forms/Still'
import {useReading} from '@/components/kit/reading'
import {startsRightToLeft} from '@/components/RichText/direction'
import {useSending} from '@/components/shop/seller-list/DialogForm'
import {Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {formatBookingTime} from '@/lib/bookings/when'
import type {PlanInput, ScheduledPost} from '@/lib/composer/api/plans'
import {PLANNED_DAYS_AHEAD} from '@/lib/composer/limits'
import {shiftKey} from '@/lib/days'
import {CharProgress} from '@/screens/composer/CharProgress'
import {firstDay} from '@/screens/live/Schedule/when'
import {lengthAsPost} from '@/state/composer/finish'
import {useTickEveryMinute} from '@/state/device/tick'
import {useOpenForm} from '@/state/kept-forms'
import {useHaptics} from '@/state/preferences/useHaptics'
import {canSend, draftOf, inputOf, isAhead, type PlanDraft, timesFor, usualTime} from './plan-draft'

interface Subject {
  /** The planned post that is changed; none for a new one. */
  post?: ScheduledPost
  /** For which a new one is meant. */
  day?: string
  onSave: (input: PlanInput) => Promise<unknown>
}

/** Where a post is written that goes out later. */
export const PlanSheet = ({control, ...subject}: Subject & {control: Dialog.DialogControl}) => (
  <EditSheet control={control} testID="planSheet">
    <Form {...subject} />
  </EditSheet>
)

function Form({post, day: asked, onSave}: Subject) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const {close} = Dialog.useDialogContext()
  const playHaptic = useHaptics()
  const {isBusy, error, send} = useSending()
  const [before] = useState(() => draftOf({post, day: asked}))
  const {form: draft, change: write} = useOpenForm(`planned post ${post?.id ?? ''}`, before)
  useEditUnsaved(draft !== before, true, isBusy)
  const [isLate, setLate] = useState(false)
  const {text, day, time} = draft
  const kept = before.time
  const now = new Date(useTickEveryMinute())
  const first = firstDay(now)
  const times = timesFor(day, kept, now)

  const change = (changes: Partial<PlanDraft>) => {
    write(changes)
    setLate(false)
  }
  const save = (status: PlanInput['status'], told: string) => {
    if (status === 'scheduled' && !isAhead(draft)) return setLate(true)
    const input = inputOf(draft, status)
    send(
      async () => {
        await onSave(input)
        playHaptic('Light')
      },
      () => close(() => Toast.show(told, {type: 'success'})),
    )
  }
  const title = post ? t`Planned post` : t`Plan a post`
  const isOff = !canSend(text) || isBusy
  return (
    <Dialog.ScrollableInner label={title}>
      <View style={a.gap_lg}>
        <Still isOn={isBusy} style={a.gap_lg}>
          <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold]}>
            {title}
          </Text>
          <View>
            {/* What is written begins at its own side, as it will in the post. */}
            <TextField.Root isArabic={text.trim() ? startsRightToLeft(text) : undefined}>
              <TextField.Input
                testID="planText"
                autoFocus={!post}
                multiline
                chrome="kit"
                label={t`What you want to say`}
                value={text}
                onChangeText={typed => change({text: typed})}
                style={{minHeight: 110}}
              />
            </TextField.Root>
            <CharProgress count={lengthAsPost(text)} size={24} style={a.pt_sm} />
          </View>
          <Calendar
            first={first}
            last={shiftKey(first, PLANNED_DAYS_AHEAD)}
            from={day}
            // As the calendar that it is opened from.
            weekBegins={0}
            onPick={picked => {
              const isThere = timesFor(picked, kept, now).includes(time)
              change({day: picked, time: isThere ? time : usualTime(picked, now)})
            }}
          />
          <HalfHours
            key={day}
            times={times}
            chosen={time}
            write={one => formatBookingTime(`${day}T${one}`, i18n.locale)}
            onPick={picked => change({time: picked})}
          />
        </Still>
        <FormError error={isLate ? t`This time has passed. Choose a later one.` : error} />
        {/* Where there is no room for both, they stand below one another. */}
        <View style={[row, a.flex_wrap, a.gap_sm]}>
          <Button
            testID="keepDraft"
            label={t`Keep as draft`}
            size="large"
            color="secondary"
            disabled={isOff}
            style={a.flex_grow}
            onPress={() => save('draft', t`The draft is kept`)}
          >
            <ButtonText>{t`Keep as draft`}</ButtonText>
          </Button>
          <View style={a.flex_grow}>
            <SendButton
              testID="planPost"
              label={t({message: 'Plan', context: 'command'})}
              isBusy={isBusy}
              disabled={isOff && !isBusy}
              onPress={() => save('scheduled', t`The post is planned`)}
            />
          </View>
        </View>
      </View>
    </Dialog.ScrollableInner>
  )
}
