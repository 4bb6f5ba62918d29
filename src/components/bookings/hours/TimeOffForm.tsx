import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {Still} from '@/components/forms/Still'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {Loader} from '@/components/Loader/Loader'
import * as TextField from '@/components/TextField'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import type {ExceptionInput} from '@/lib/bookings/api/resources/hours'
import {ymdInTz} from '@/lib/bookings/calendar'
import {LONGEST_TIME_OFF_REASON} from '@/lib/bookings/limits'
import {daysOff} from '@/lib/bookings/time-off'
import {useOpenState} from '@/state/kept-forms'
import {DateInput} from './DateInput'
import {PlainInput} from './PlainInput'

interface Props {
  /** Whose days off they are: what is typed for one is nobody else's. */
  of: string
  /** By whose clocks they are whole days. */
  timeZone: string
  onAdd: (input: ExceptionInput) => Promise<void>
  onCancel: () => void
}

export function TimeOffForm({of, timeZone, onAdd, onCancel}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row, typed} = useReading()
  const {isBusy, once} = useOnce()
  const [first, setFirst] = useOpenState(`days off: first, ${of}`, () =>
    ymdInTz(new Date().toISOString(), timeZone),
  )
  // A single day, until somebody says otherwise.
  const [typedLast, setLast] = useOpenState<string | undefined>(`days off: last, ${of}`, undefined)
  const [reason, setReason] = useOpenState(`days off: why, ${of}`, '')
  const last = typedLast ?? first

  const add = () => {
    const input = daysOff(first, last, reason, timeZone)
    if (!input) {
      Toast.show(t`Check the dates: enter them like 2026-08-15, the first day first.`, {
        type: 'error',
      })
      return
    }
    once(() => onAdd(input))
  }
  return (
    <View style={[atoms.bg_contrast_25, a.p_lg, a.gap_md, {borderRadius: RADIUS.surface}]}>
      <Still isOn={isBusy} style={a.gap_md}>
        <View style={[row, a.flex_wrap, a.gap_md]}>
          <View style={a.flex_1}>
            <TextField.LabelText>{t`First day`}</TextField.LabelText>
            <DateInput
              value={first}
              onChange={setFirst}
              label={t`First day`}
              hint={t`Enter the day like 2026-08-15`}
            />
          </View>
          <View style={a.flex_1}>
            <TextField.LabelText>{t`Last day`}</TextField.LabelText>
            <DateInput
              value={last}
              onChange={setLast}
              label={t`Last day`}
              hint={t`Enter the day like 2026-08-15`}
            />
          </View>
        </View>
        <View>
          <TextField.LabelText>{t`Reason (optional)`}</TextField.LabelText>
          <PlainInput
            value={reason}
            accessibilityLabel={t`Reason (optional)`}
            keyboardType="default"
            autoCapitalize="sentences"
            autoCorrect
            selectTextOnFocus={false}
            maxLength={LONGEST_TIME_OFF_REASON}
            onChangeText={setReason}
            style={[atoms.bg, a.text_md, a.font_normal, a.px_md, typed, {height: 44}]}
          />
        </View>
      </Still>
      <View style={[row, a.gap_sm, a.justify_end]}>
        <Button label={t`Cancel`} color="secondary" variant="ghost" size="small" onPress={onCancel}>
          <ButtonText>{t`Cancel`}</ButtonText>
        </Button>
        <Button
          label={t`Add days off`}
          color="primary"
          size="small"
          disabled={isBusy}
          onPress={add}
        >
          {isBusy ? <Loader size="sm" /> : <ButtonIcon icon={Plus} position="left" />}
          <ButtonText>{t`Add days off`}</ButtonText>
        </Button>
      </View>
    </View>
  )
}
