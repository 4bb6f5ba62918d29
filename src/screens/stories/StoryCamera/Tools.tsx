/*
 * A column of round buttons for the sound, the camera's side, the flash and the timer. It holds no
 * state: the props decide what each button shows, a press only calls back, and whatever it changes
 * has to return as new props. Without sound the first button is left out and the others move up.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {ArrowRotateClockwise_Stroke2_Corner0_Rounded as Flip} from '@/components/icons/ArrowRotateClockwise'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {MusicNote_Stroke2_Corner0_Rounded as MusicNote} from '@/components/icons/MusicNote'
import {Zap_Stroke2_Corner0_Rounded as Zap} from '@/components/icons/Zap'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import type {CameraFlash} from '@/platform/camera-view'
import {Disc} from './Disc'
import {FIRST_COUNT, type Timing} from './TimerSheet'

/**
 * The order in which presses go through the modes.
 */
const FLASHES: readonly CameraFlash[] = ['off', 'auto', 'on']
/**
 * Wraps around at the end: 'on' has index 2, and (2 + 1) % 3 = 0 leads back to 'off'. The
 * remainder stays within the list, which is what the ! rests on.
 */
export const nextFlash = (flash: CameraFlash) =>
  FLASHES[(FLASHES.indexOf(flash) + 1) % FLASHES.length]!

const GLOW = '#E5383B'

interface Props {
  top: number
  flash: CameraFlash
  timing: Timing
  /** Undefined where a sound makes no sense. */
  sound?: {title?: string; isLoading: boolean; isChosen: boolean}
  onSound: () => void
  onFlip: () => void
  onFlash: () => void
  onTimer: () => void
}

/** What one sets before a shot, in a column at the side where reading ends. */
export function Tools({top, flash, timing, sound, onSound, onFlip, onFlash, onTimer}: Props) {
  const {t} = useLingui()
  const {either} = useReading()
  const {count, length} = timing
  // The clock stands only for a count of 3 with no length. A count of 5 without a length shows
  // "5s" untinted; a count of 3 with a length of 15 shows "3s" on the glowing tint. The length
  // itself is never written on the button, only hinted at by the colour.
  const isTimed = length > 0
  // Names the present mode, while the hint tells what a press does. A further CameraFlash mode
  // needs an entry here as well as in FLASHES.
  const flashes = {off: t`Flash off`, auto: t`Automatic flash`, on: t`Flash on`}
  return (
    <View style={[styles.tools, {top: top + 12}, either({right: 12}, {left: 8})]}>
      {sound && (
        <Disc
          label={sound.isChosen && sound.title ? t`Sound: ${sound.title}` : t`Choose a sound`}
          icon={sound.isLoading ? undefined : MusicNote}
          tint={sound.isChosen ? '#006FD6' : undefined}
          onPress={onSound}
        >
          {sound.isLoading && <Loader size="sm" fill="#FFFFFF" />}
        </Disc>
      )}
      <Disc label={t`Turn the camera round`} icon={Flip} onPress={onFlip} />
      <Disc
        label={flashes[flash]}
        hint={t`Changes the flash`}
        icon={Zap}
        opacity={flash === 'off' ? 0.5 : 1}
        onPress={onFlash}
      >
        {flash === 'auto' && <Text style={styles.auto}>A</Text>}
      </Disc>
      <Disc
        testID="cameraTimer"
        label={t`Timer`}
        icon={isTimed || count !== FIRST_COUNT ? undefined : Clock}
        tint={isTimed ? GLOW : undefined}
        onPress={onTimer}
      >
        {(isTimed || count !== FIRST_COUNT) && (
          <Text style={styles.count}>{t({message: `${count}s`, context: 'seconds'})}</Text>
        )}
      </Disc>
    </View>
  )
}

/**
 * The letter for the automatic flash is positioned absolutely, so it sits in the corner without
 * pushing the icon aside.
 */
const styles = StyleSheet.create({
  tools: {position: 'absolute', gap: 10},
  auto: {
    position: 'absolute',
    right: 7,
    bottom: 5,
    color: '#FFFFFF',
    fontSize: 11,
    lineHeight: 12,
    fontWeight: '700',
  },
  count: {color: '#FFFFFF', fontSize: 15, fontWeight: '700', fontVariant: ['tabular-nums']},
})
