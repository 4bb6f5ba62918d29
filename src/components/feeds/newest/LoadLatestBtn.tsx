/*
 * Shows a button that keeps above the footer and sinks towards the screen's lower edge as the
 * footer hides. Its place is worked out from shared values in an animated style, so it follows the
 * footer without rendering again.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import Animated, {FadeInDown, FadeOutDown, useAnimatedStyle} from 'react-native-reanimated'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {ArrowTop_Stroke2_Corner0_Rounded as ArrowTop} from '@/components/icons/ArrowTop'
import {atoms as a, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useMinimalShellMode, useShellLayout} from '@/state/shell/bar-metrics/shell-layout'
import {loadLatestPlace} from './load-latest-place'

/** Floats over a feed while newer posts wait above it. */
export function LoadLatestBtn({onPress}: {onPress: () => void}) {
  const {t} = useLingui()
  const {shadow_sm} = useTheme().atoms
  const {bottom: inset} = useSafeAreaInsets()
  const {footerHeight} = useShellLayout()
  const {footerMode} = useMinimalShellMode()
  const place = useAnimatedStyle(() => {
    const {bottom, drop} = loadLatestPlace(footerHeight.get(), inset)
    // With a footer of 80 and an inset of 34, bottom is 92 and drop 42: at a footerMode of 1 the
    // button stands 50 above the edge.
    return {bottom, transform: [{translateY: footerMode.get() * drop}]}
  })
  // The outer view carries the place and the inner one the fade, as both move by transform and
  // would override each other on one view.
  return (
    <Animated.View style={[a.absolute, a.self_center, place]}>
      <Animated.View entering={FadeInDown.duration(180)} exiting={FadeOutDown.duration(120)}>
        <Button
          testID="loadLatestBtn"
          label={t`Load new posts`}
          color="primary"
          size="small"
          onPress={onPress}
          style={[a.rounded_full, shadow_sm]}
        >
          <ButtonIcon icon={ArrowTop} />
          <ButtonText>
            <Trans>New posts</Trans>
          </ButtonText>
        </Button>
      </Animated.View>
    </Animated.View>
  )
}
