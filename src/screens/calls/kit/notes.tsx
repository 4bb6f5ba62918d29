/*
 * Draws the small texts of a running call: its status or clock, a note that the microphone is off,
 * and a title with name and clock for use over video. StatusLine and VideoTitle both count with
 * useCallSeconds and write the result with clockOf, so they agree when given the same start.
 * Without a start the clock reads 0:00.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {MicSlash_Stroke2_Corner0_Rounded as MicSlash} from '@/components/icons/MicSlash'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {clockOf, useCallSeconds} from './clock'
import {CALL, CALL_TEXT} from './look'

const STATUS = [a.text_md, a.text_center, CALL_TEXT.shadow, {color: CALL.quiet}]

/** How the call stands, or how long it has lasted. */
export function StatusLine({text, since}: {text?: string; since?: number}) {
  // While there are words the hook gets no start, so no timer runs and nothing renders each
  // second. No time is lost by it: once the words go, the length is reckoned from `since` again.
  const seconds = useCallSeconds(text ? undefined : since)
  // An empty text counts as none and shows the clock. Only the words are a live region, as a clock
  // in one could be read out at every second.
  return text ? (
    <Text testID="callStatus" accessibilityLiveRegion="polite" style={STATUS}>
      {text}
    </Text>
  ) : (
    <Text testID="callClock" style={[STATUS, CALL_TEXT.digits]}>
      {clockOf(seconds)}
    </Text>
  )
}

export const RemoteMutedNote = () => (
  <View testID="remoteMuted" style={[useRow(), a.align_center, a.gap_xs]}>
    <MicSlash width={14} height={14} fill={CALL.quiet} />
    <Text style={[a.text_sm, CALL_TEXT.shadow, {color: CALL.quiet}]}>
      <Trans>Microphone is off</Trans>
    </Text>
  </View>
)

interface TitleProps {
  name: string
  since?: number
  muted: boolean
}

/** Over a moving picture. */
export function VideoTitle({name, since, muted}: TitleProps) {
  // The icon stands here without words, so its View carries the same sentence as a label for
  // screen readers.
  const {t} = useLingui()
  const row = useRow()
  const clock = clockOf(useCallSeconds(since))
  return (
    <View style={a.align_center}>
      <View style={[row, a.align_center, a.gap_xs]}>
        {muted && (
          <View testID="remoteMuted" aria-label={t`Microphone is off`} role="img">
            <MicSlash width={14} height={14} fill={CALL.white} />
          </View>
        )}
        <Text
          emoji
          numberOfLines={1}
          maxFontSizeMultiplier={1.3}
          style={[
            a.text_lg,
            a.font_semi_bold,
            a.flex_shrink,
            CALL_TEXT.shadow,
            {color: CALL.white},
          ]}
        >
          {name}
        </Text>
      </View>
      <Text
        testID="callClock"
        maxFontSizeMultiplier={1.3}
        style={[a.text_sm, CALL_TEXT.shadow, CALL_TEXT.digits, {color: CALL.quiet}]}
      >
        {clock}
      </Text>
    </View>
  )
}
