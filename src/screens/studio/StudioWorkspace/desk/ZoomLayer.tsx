/*
 * Shows the focused view of one config key over the workspace, fading and growing with a shared
 * progress value. The background fills the whole layer while the content is centred and no wider
 * than WIDEST. A view that throws while rendering is replaced by a short message, whose button
 * calls the same onZoomOut that the view gets as onCollapse.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {Button, ButtonText} from '@/components/Button/Button'
import {ErrorBoundary} from '@/components/ErrorBoundary/ErrorBoundary'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {FocusedViewRenderer} from '../focused'
import {WIDEST} from './DeskLayer'

interface Props {
  configKey: string
  progress: SharedValue<number>
  onZoomOut: () => void
}

/** The focused view that a card or a tab has opened, over the whole workspace. */
export function ZoomLayer({configKey, progress, onZoomOut}: Props) {
  const {bg} = useTheme().atoms
  // At progress 0 the layer is transparent at scale 0.96, at 0.5 half opaque at 0.98, and at 1
  // opaque at full size.
  const zoomed = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{scale: 0.96 + 0.04 * progress.get()}],
  }))
  // The boundary is keyed by configKey, so a view that failed does not leave its message standing
  // when another key is opened.
  return (
    <Animated.View testID="zoomLayer" style={[StyleSheet.absoluteFill, bg, zoomed]}>
      <View style={[a.flex_1, a.w_full, a.self_center, {maxWidth: WIDEST}]}>
        <ErrorBoundary key={configKey} renderError={() => <Broken onZoomOut={onZoomOut} />}>
          <FocusedViewRenderer configKey={configKey} onCollapse={onZoomOut} />
        </ErrorBoundary>
      </View>
    </Animated.View>
  )
}

function Broken({onZoomOut}: {onZoomOut: () => void}) {
  const {t} = useLingui()
  return (
    <View style={[a.flex_1, a.align_center, a.justify_center, a.gap_lg, a.px_xl]}>
      <Text style={[a.text_md, a.text_center]}>{t`This view could not be shown.`}</Text>
      <Button label={t`Go back`} color="secondary" size="small" onPress={onZoomOut}>
        <ButtonText>{t`Go back`}</ButtonText>
      </Button>
    </View>
  )
}
