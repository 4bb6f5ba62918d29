import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {Pressable, View} from 'react-native'
import {whileSamePerson} from '@/base/account-scope'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {AvailabilityRule} from '@/lib/bookings/api/resources/hours'
import {readTimes, type Times, toHHMM} from '@/lib/bookings/hours'
import {useCatchesTapOnLeaving} from '@/state/shell/layers'
import {TimeInput} from './TimeInput'

interface Props {
  range: AvailabilityRule
  disabled?: boolean
  onEdit: (next: Times) => void
  onDelete: () => void
}

/**
 * From one time to another. What is typed is sent when its field is left. What makes no sense yet stays: hours
 * that begin later than they ended need both of their times changed.
 */
export function RangeRow({range, disabled, onEdit, onDelete}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const row = useRow()
  const [typed, setTyped] = useState<{start?: string; end?: string}>({})
  const [refusal, setRefusal] = useState<'no-time' | 'backwards'>()
  const noteTap = useCatchesTapOnLeaving()
  const shown = {start: toHHMM(range.startTime), end: toHHMM(range.endTime), ...typed}

  const type = (change: typeof typed) => {
    setTyped({...typed, ...change})
    setRefusal(undefined)
  }
  const leave = () => {
    const next = readTimes(range, shown)
    if (next === 'no-time' || next === 'backwards') return setRefusal(next)
    setTyped({})
    if (next !== 'same') onEdit(next)
  }
  // A page can close under a field that still has the cursor, and with it for another account.
  const [isWriters] = useState(whileSamePerson)
  const leaveOpen = useEffectEvent(() => {
    if (isWriters() && (typed.start !== undefined || typed.end !== undefined)) leave()
  })
  useEffect(() => () => leaveOpen(), [])
  return (
    <View>
      <View style={[row, a.align_center, {gap: 6}]}>
        <TimeInput
          value={shown.start}
          disabled={disabled}
          onChange={start => type({start})}
          onBlur={leave}
        />
        <Text style={[a.text_sm, atoms.text_contrast_medium]}>–</Text>
        <TimeInput
          value={shown.end}
          disabled={disabled}
          onChange={end => type({end})}
          onBlur={leave}
        />
        {!disabled && (
          <Pressable
            role="button"
            accessibilityLabel={t`Remove these hours`}
            accessibilityHint=""
            hitSlop={{top: 4, bottom: 4}}
            onPressIn={noteTap}
            onPress={onDelete}
            style={({pressed}) => [
              a.align_center,
              a.justify_center,
              {width: 36, height: 36},
              pressed && {opacity: 0.5},
            ]}
          >
            <Cross size="xs" fill={atoms.text_contrast_medium.color} />
          </Pressable>
        )}
      </View>
      {refusal && (
        <Text
          accessibilityLiveRegion="polite"
          style={[a.text_sm, a.leading_snug, a.pt_2xs, {color: palette.negative_600}]}
        >
          {refusal === 'no-time'
            ? t`Enter the time like 09:30.`
            : t`Closing time must come after opening time.`}
        </Text>
      )}
    </View>
  )
}
