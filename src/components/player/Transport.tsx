/*
 * Lays out the buttons that steer the playback, from shuffle to repeat. Skipping, stepping and
 * playing go through the player's orders, while shuffle and repeat change the queue's own state.
 * The queue also tells which buttons have something to act on, and the others are disabled.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {Repeat} from '@/components/icons/Repeat'
import {Shuffle} from '@/components/icons/Shuffle'
import {SkipNext} from '@/components/icons/SkipNext'
import {SkipPrevious} from '@/components/icons/SkipPrevious'
import {useReading} from '@/components/kit/reading'
import {atoms as a, useTheme} from '@/components/theme'
import {SKIP_SECONDS} from '@/lib/player/limits'
import {useAudioPlayer} from '@/state/player/AudioPlayerProvider'
import {cycleRepeat, toggleShuffle, useQueueEdges, useSpineQueue} from '@/state/player/queue'
import {ownId} from '@/state/player/track'
import {usePlayerOrders} from '@/state/player/usePlayerOrders'
import {PlayButton, SkipButton, TransportButton} from './buttons'

interface Props {
  /** Of the play button, where the ground has a colour of its own. */
  fill?: string
  /**
   * Goes to the play button alone, as fill does; the other icons take the theme's text colour.
   */
  ink?: string
}

/** Everything that moves the voice, in the order in which one reads. */
export function Transport({fill, ink}: Props) {
  const {t} = useLingui()
  // The row follows the reading direction, and mirror does the same for the icons that point
  // somewhere. Repeat is drawn without it.
  const {row, mirror} = useReading()
  const {color} = useTheme().atoms.text
  const {toggle, skip, step} = usePlayerOrders()
  // Loading counts as playing, so the button shows the same state from the order to play until the
  // voice is heard.
  const isOn = useAudioPlayer(player => player.isPlaying || player.isLoading)
  // A dub stands in the queue where its document does.
  const id = useAudioPlayer(({track}) => track && ownId(track.id))
  // The selector gives null without a track, and the hook is passed undefined in its place.
  const {hasQueue, canNext, canPrev} = useQueueEdges(id ?? undefined)
  // Shuffle can be on while there is no queue. That is why the dot below asks for both, and the
  // choice looks pale when it has nothing to mix. Repeat needs no queue, so its button is not
  // disabled.
  const {shuffle, repeat} = useSpineQueue()
  return (
    <View style={[row, a.align_center, a.justify_between]}>
      <TransportButton
        testID="playerShuffle"
        label={t`Shuffle`}
        disabled={!hasQueue}
        active={shuffle}
        onPress={toggleShuffle}
      >
        <Choice isOn={shuffle && hasQueue}>
          <View style={mirror}>
            <Shuffle width={20} fill={color} />
          </View>
        </Choice>
      </TransportButton>
      <TransportButton
        testID="playerPrevious"
        label={t`Previous recording`}
        disabled={!canPrev}
        onPress={() => step(-1)}
      >
        <View style={mirror}>
          <SkipPrevious width={24} fill={color} />
        </View>
      </TransportButton>
      <SkipButton direction={-1} size={30} onPress={() => skip(-SKIP_SECONDS)} />
      <PlayButton size={64} playing={isOn} fill={fill} ink={ink} onPress={toggle} />
      <SkipButton direction={1} size={30} onPress={() => skip(SKIP_SECONDS)} />
      <TransportButton
        testID="playerNext"
        label={t`Next recording`}
        disabled={!canNext}
        onPress={() => step(1)}
      >
        <View style={mirror}>
          <SkipNext width={24} fill={color} />
        </View>
      </TransportButton>
      <TransportButton
        testID="playerRepeat"
        label={t`Repeat this recording`}
        active={repeat === 'one'}
        onPress={cycleRepeat}
      >
        <Choice isOn={repeat === 'one'}>
          <Repeat one={repeat === 'one'} width={20} fill={color} />
        </Choice>
      </TransportButton>
    </View>
  )
}

/** Pale until it is chosen; then a dot says so, too. */
function Choice({isOn, children}: {isOn: boolean; children: React.ReactNode}) {
  // The dot takes the colour of the icon's fill, so the two match in each theme.
  const {color} = useTheme().atoms.text
  return (
    <View style={[a.align_center, !isOn && {opacity: 0.6}]}>
      {children}
      {isOn && <View style={[styles.dot, {backgroundColor: color}]} />}
    </View>
  )
}

/**
 * Placed outside the flow, so the icon doesn't jump when the dot appears. With a height of 4 and a
 * bottom of -7, it begins 3 below the icon.
 */
const styles = StyleSheet.create({
  dot: {position: 'absolute', bottom: -7, width: 4, height: 4, borderRadius: 2},
})
