import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {TopGround} from '@/components/grounds/grounds'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useMinimalShellMode} from '@/state/shell/bar-metrics/shell-layout'

/** Stands behind the phone's status as far as the header is away. */
export function StatusGround() {
  const {top} = useSafeAreaInsets()
  const {headerMode} = useMinimalShellMode()
  const inItsPlace = useAnimatedStyle(() => ({opacity: headerMode.get()}))
  return (
    <Animated.View style={inItsPlace}>
      <TopGround height={top} />
    </Animated.View>
  )
}
