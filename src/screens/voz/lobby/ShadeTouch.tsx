import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {type SharedValue, useAnimatedReaction} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {headerShade} from '@/lib/voz/screen/lobby'

interface Props {
  /** How far the lobby was scrolled. */
  y: SharedValue<number>
  reach: number
  height: number
}

/** Once the head is shaded, nothing that has gone under it is touched. */
export function ShadeTouch({y, reach, height}: Props) {
  const [isShaded, setShaded] = useState(false)
  useAnimatedReaction(
    () => headerShade(y.get(), reach) >= 1,
    (now, before) => {
      if (now !== (before ?? false)) scheduleOnRN(setShaded, now)
    },
  )
  return (
    <View
      testID="sigLobbyStackShadeTouch"
      accessible={false}
      style={[styles.strip, {height, pointerEvents: isShaded ? 'auto' : 'none'}]}
    />
  )
}

const styles = StyleSheet.create({strip: {position: 'absolute', left: 0, right: 0, top: 0}})
