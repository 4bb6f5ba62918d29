import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {DoorMark} from '@/components/glass/DoorMark'
import {Loader} from '@/components/Loader/Loader'
import {AskMirvakStill} from '@/components/star/drawing'
import {atoms as a} from '@/components/theme'
import {useHaptics} from '@/state/preferences/useHaptics'
import type {StageDoorFace} from '@/state/shell/spine/stage'

interface Props {
  face: StageDoorFace
  color: string
  onPress: () => void
}

/** The circle beside the open words. Where nothing has taken the stage, the open seat shows in it. */
export function Door({face, color, onPress}: Props) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const labels: Record<StageDoorFace, string> = {
    lines: t`Show the tabs`,
    cross: t`Close`,
    back: t`Back`,
    capsule: t`Leave the conversation`,
    stop: t`Cancel the ride`,
    working: t`Cancel the ride`,
  }
  return (
    <Pressable
      testID="spineDoor"
      accessibilityRole="button"
      accessibilityLabel={labels[face]}
      onPress={() => {
        haptic('Light')
        onPress()
      }}
      style={({pressed}) => [
        a.absolute,
        a.inset_0,
        a.align_center,
        a.justify_center,
        pressed && {opacity: 0.5},
      ]}
    >
      {face === 'cross' && <DoorMark face="close" color={color} />}
      {face === 'back' && <DoorMark face="back" color={color} />}
      {face === 'capsule' && <AskMirvakStill size={24} />}
      {face === 'stop' && <View style={[styles.stop, {backgroundColor: color}]} />}
      {face === 'working' && <Loader size={20} />}
    </Pressable>
  )
}

const styles = StyleSheet.create({stop: {width: 13, height: 13, borderRadius: 3}})
