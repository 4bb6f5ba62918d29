/*
 * Sets the progress line above a row of three texts: the place reached, the state of the playback
 * and the whole length. The times come from the same hook as the slider's spoken values, the state
 * from the player's store.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {formatTime} from '@/lib/player/time'
import {useAudioPlayer} from '@/state/player/AudioPlayerProvider'
import {ProgressLine} from './ProgressLine'
import {useShownTime} from './useShownTime'

interface Props {
  ink: string
  rail: string
  /** Of the words below the line. */
  quiet: string
}

/** How far the voice is, and why it is silent where it shouldn't be. */
export function Timeline({ink, rail, quiet}: Props) {
  const {row} = useReading()
  return (
    <View>
      <ProgressLine ink={ink} rail={rail} />
      <View style={[row, styles.words]}>
        <Time of="position" color={quiet} />
        <Status color={quiet} />
        <Time of="length" color={quiet} />
      </View>
    </View>
  )
}

function Time({of, color}: {of: 'position' | 'length'; color: string}) {
  // Hidden from screen readers below, because the slider already speaks the time.
  const seconds = useShownTime()[of]
  return (
    <Text
      aria-hidden
      testID={`player-${of}`}
      style={[a.text_xs, a.font_semi_bold, a.tabular, {color}]}
    >
      {formatTime(seconds)}
    </Text>
  )
}

function Status({color}: {color: string}) {
  const {t} = useLingui()
  // An error wins over loading, and neither leaves an empty text. The live region itself stays
  // mounted, so a later message counts as a change and is announced.
  const error = useAudioPlayer(player => (player.isPlaying ? null : player.error))
  const isLoading = useAudioPlayer(player => player.isLoading)
  return (
    <View accessibilityLiveRegion="polite" style={a.flex_1}>
      <Text
        testID="playerStatus"
        numberOfLines={2}
        style={[a.text_xs, a.text_center, {color}, error && a.font_semi_bold]}
      >
        {error ?? (isLoading ? t`Loading…` : '')}
      </Text>
    </View>
  )
}

/**
 * The line's touch box leaves 14 free beneath it; the margin of -6 brings the texts up to 8 below
 * the line.
 */
const styles = StyleSheet.create({
  words: {marginTop: -6, minHeight: 18, gap: 12, alignItems: 'flex-start'},
})
