import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {HandIcon} from '@/components/icons/HandIcon'
import {Mic_Stroke2_Corner0_Rounded as Mic} from '@/components/icons/Mic'
import {MicSlash_Stroke2_Corner0_Rounded as MicSlash} from '@/components/icons/MicSlash'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {CircleButton} from '@/components/live/CircleButton'
import {LIVE} from '@/components/live/look'
import {atoms as a} from '@/components/theme'
import type {LiveSession} from '@/state/live/session/useLiveSession'
import {useHand, useOffStage} from '@/state/live/useHand'
import {useMicrophoneShared} from '@/state/microphone'
import {useHaptics} from '@/state/preferences/useHaptics'

const MARK = 22

/** In a viewer's foot: raises the hand, and is the open microphone of who talks along. */
export const HandButton = ({session}: {session: LiveSession}) =>
  session.onMic ? <OpenMicrophone session={session} /> : <Hand session={session} />

function Hand({session: {streamId = '', phase}}: {session: LiveSession}) {
  const {t} = useLingui()
  const {isRaised, isAllowed, isBusy, press} = useHand(streamId)
  if (!isAllowed) return null
  return (
    <CircleButton
      testID="liveHand"
      label={isRaised ? t`Lower your hand` : t`Raise your hand`}
      hint={isRaised ? undefined : t`Asks the host to let you talk`}
      isOn={isRaised}
      disabled={phase !== 'live' || isBusy}
      onPress={press}
    >
      <HandIcon size={MARK} strokeWidth={5} style={{color: isRaised ? LIVE.night : LIVE.white}} />
    </CircleButton>
  )
}

/** As long as somebody can be heard, it says so: the microphone, and the way off the stage. */
function OpenMicrophone({session}: {session: LiveSession}) {
  const {t} = useLingui()
  const {row} = useReading()
  const haptic = useHaptics()
  const {streamId = '', muted, setMuted, closeMic} = session
  const leave = useOffStage(streamId, closeMic)
  const isShared = useMicrophoneShared()
  const Voice = muted ? MicSlash : Mic
  return (
    <View testID="liveOnAir" style={[row, a.align_center, styles.pill]}>
      <Pressable
        testID="liveOwnMic"
        role="button"
        accessibilityLabel={muted ? t`Turn on the microphone` : t`Turn off the microphone`}
        disabled={isShared}
        hitSlop={4}
        onPress={() => {
          haptic('Light')
          setMuted(!muted)
        }}
        style={({pressed}) => [
          a.align_center,
          a.justify_center,
          styles.microphone,
          {backgroundColor: muted ? 'rgba(255,255,255,0.22)' : LIVE.red},
          (pressed || isShared) && {opacity: 0.6},
        ]}
      >
        <Voice width={MARK} fill={LIVE.white} />
      </Pressable>
      <Pressable
        testID="liveStopTalking"
        role="button"
        accessibilityLabel={t`Stop talking`}
        hitSlop={{top: 6, bottom: 6}}
        onPress={() => {
          haptic('Light')
          void leave()
        }}
        style={({pressed}) => [
          a.align_center,
          a.justify_center,
          styles.way,
          pressed && {opacity: 0.6},
        ]}
      >
        <Cross width={14} fill={LIVE.night} />
      </Pressable>
    </View>
  )
}

const {CIRCLE} = LIVE
const styles = StyleSheet.create({
  pill: {height: CIRCLE, borderRadius: CIRCLE / 2, backgroundColor: LIVE.white, padding: 2},
  microphone: {width: CIRCLE - 4, height: CIRCLE - 4, borderRadius: CIRCLE / 2},
  way: {width: 30, height: CIRCLE - 4},
})
