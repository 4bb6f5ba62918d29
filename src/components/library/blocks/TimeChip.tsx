/*
 * Shows a timestamp either as a button that plays from that moment or as a quiet label. The choice
 * hangs on ctx.onTimePress alone: a text without audio simply passes no handler.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, Text} from 'react-native'
import {Play_Filled_Corner0_Rounded as Play} from '@/components/icons/Play'
import {atoms as a} from '@/components/theme'
import {parseTimestampToSeconds} from '@/lib/library/blocks/time'
import {LIBRARY, RADIUS, SPACE} from '@/lib/library/look'
import type {RenderContext} from './render-context'

interface Props {
  /**
   * Kept as written for display and for the spoken label; it is turned into seconds only on press,
   * 05:30 becoming 330.
   */
  time: string
  isFirst: boolean
  ctx: RenderContext
}

const PRESSED_INK = '#FFFFFF'

/** A second of the spoken text, which plays from there. */
export function TimeChip({time, isFirst, ctx}: Props) {
  const {t} = useLingui()
  const {reading, marks, onTimePress, timestampActiveBg, timestampText, mutedColor} = ctx
  const label = [a.text_xs, a.tabular, marks.bold]
  // The first block of a text has nothing above it to keep clear of.
  const above = {marginTop: isFirst ? 0 : SPACE.sm}
  // A plain Text here, so screen readers don't announce a button that does nothing.
  if (!onTimePress) {
    return <Text style={[label, reading.textStart, above, {color: mutedColor}]}>{time}</Text>
  }
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t`Listen from ${time}`}
      onPress={() => onTimePress(parseTimestampToSeconds(time))}
      hitSlop={{top: 10, bottom: 10}}
      style={({pressed}) => [
        reading.row,
        a.align_center,
        reading.selfStart,
        above,
        {gap: 5, paddingHorizontal: 12, paddingVertical: 5, borderRadius: RADIUS.sm},
        {backgroundColor: pressed ? LIBRARY.indigoDark : timestampActiveBg},
        pressed && {opacity: 0.85},
      ]}
    >
      {({pressed}) => {
        // The ground turns dark on press, so the icon and the digits change colour with it; the
        // function child gives both the same state.
        const color = pressed ? PRESSED_INK : timestampText
        return (
          <>
            <Play size={11} fill={color} />
            <Text style={[label, {color}]}>{time}</Text>
          </>
        )
      }}
    </Pressable>
  )
}
