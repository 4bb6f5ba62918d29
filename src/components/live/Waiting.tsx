/*
 * Fills its parent while there is no picture to show. The layers build up in order: a dark ground,
 * the blurred avatar if there is one, a shade over it, and a loader on top when busy.
 */
import {Image} from 'expo-image'
import {StyleSheet, View} from 'react-native'
import {Loader} from '@/components/Loader/Loader'
import {atoms as a} from '@/components/theme'
import {LIVE} from './look'

/** Stands where no picture is yet: the host's own, far out of focus. */
export function Waiting({avatar, busy = false}: {avatar?: string; busy?: boolean}) {
  return (
    <View
      testID="liveWaiting"
      style={[StyleSheet.absoluteFill, a.align_center, a.justify_center, styles.ground]}
    >
      {avatar && (
        <Image
          accessibilityIgnoresInvertColors
          source={avatar}
          blurRadius={40}
          contentFit="cover"
          style={StyleSheet.absoluteFill}
        />
      )}
      <View style={[StyleSheet.absoluteFill, styles.dim]} />
      {busy && <Loader size="md" style={{color: LIVE.white}} />}
    </View>
  )
}

/**
 * The ground clips the blurred picture at its edges, and is all that lies under the shade without
 * an avatar.
 */
const styles = StyleSheet.create({
  ground: {backgroundColor: LIVE.night, overflow: 'hidden'},
  dim: {backgroundColor: 'rgba(7,9,12,0.46)'},
})
