import {StyleSheet, View, type ViewStyle} from 'react-native'
import Animated, {type AnimatedStyle, type SharedValue} from 'react-native-reanimated'
import {Frost} from '@/components/glass/Frost'
import {SidewalkNativeGround} from '@/components/glass/sidewalk'
import {SPINE} from '@/components/spine/geometry'

interface Props {
  nativeGlassActive: boolean
  overVideo: boolean
  /** How much of the platform's glass is there. */
  weightSV: SharedValue<number>
  isLight: boolean
  pillAnim: AnimatedStyle<ViewStyle>
  hairlineStyle: AnimatedStyle<ViewStyle>
}

const RADIUS = SPINE.PILL_H / 2

/** What a piece of the bar is made of. It fills a clipping view. */
export function Ground({
  nativeGlassActive,
  overVideo,
  weightSV,
  isLight,
  pillAnim,
  hairlineStyle,
}: Props) {
  const scheme = isLight ? 'light' : 'dark'
  if (nativeGlassActive) {
    return (
      <SidewalkNativeGround
        overVideo={overVideo}
        weightSV={weightSV}
        scheme={scheme}
        radius={RADIUS}
      />
    )
  }
  const borderTopColor = isLight ? 'rgba(255,255,255,0.72)' : 'rgba(255,255,255,0.15)'
  return (
    <>
      <Frost tint={scheme} intensity={14} style={styles.fill} />
      <Animated.View style={[styles.fill, pillAnim]} />
      <View style={styles.fill}>
        <Animated.View style={[styles.rim, {borderTopColor}, hairlineStyle]} />
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  fill: {position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, pointerEvents: 'none'},
  rim: {flex: 1, borderRadius: RADIUS, borderTopWidth: 1.5 * StyleSheet.hairlineWidth},
})
