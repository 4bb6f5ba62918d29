/*
 * Draws the bar's button that opens the camera, and the plate it shows. CreateBtn works out the
 * plate's background as an animated style and hands it to CreatePlate, which lays that style over
 * its own fixed size, so the same plate can be drawn with another style and another plus colour.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, type ViewStyle} from 'react-native'
import Animated, {
  type AnimatedStyle,
  interpolateColor,
  type SharedValue,
  useAnimatedStyle,
} from 'react-native-reanimated'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {PressableScale} from '@/components/Link/Press'
import {useTheme} from '@/components/theme'
import {watchWeight} from '@/state/home/home-rooms/watch-look'

interface Props {
  onPress: () => void
  homeDrag?: {progress: SharedValue<number>}
  watchIdx: number
}

/** For a bar with room for it; the app's five seats fill theirs. */
export function CreateBtn({onPress, homeDrag, watchIdx}: Props) {
  const {t} = useLingui()
  const ground = useTheme().name === 'light' ? '#E0E0E0' : '#ffffff'
  const progress = homeDrag?.progress
  const plate = useAnimatedStyle(() => {
    // Without homeDrag the weight is 0 and the plate keeps its ground colour. With it the colour
    // follows the drag without a render: at watchIdx 2, a progress of 1.5 gives 0.5, halfway from
    // #E0E0E0 to white in the light theme. In other themes both ends are white.
    const weight = progress ? watchWeight(progress.get(), watchIdx) : 0
    return {backgroundColor: interpolateColor(weight, [0, 1], [ground, '#ffffff'])}
  })
  return (
    <PressableScale
      testID="bottomBarCreateBtn"
      targetScale={0.85}
      accessibilityRole="button"
      accessibilityLabel={t`Create`}
      accessibilityHint={t`Open camera to create content`}
      onPress={onPress}
      style={styles.seat}
    >
      <CreatePlate plus="#000000" style={plate} />
    </PressableScale>
  )
}

interface PlateProps {
  /** Its colour. */
  plus: string
  style: AnimatedStyle<ViewStyle>
}

/** What the button looks like in every bar. */
export const CreatePlate = ({plus, style}: PlateProps) => (
  <Animated.View style={[styles.plate, style]}>
    <Plus width={20} fill={plus} />
  </Animated.View>
)

const styles = StyleSheet.create({
  seat: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: -3,
    paddingTop: 13,
    paddingBottom: 4,
  },
  plate: {width: 44, height: 30, borderRadius: 8, alignItems: 'center', justifyContent: 'center'},
})
