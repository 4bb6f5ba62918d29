/*
 * Lays a dark layer over its parent that asks the reader to get the app and says that the chosen
 * pack will be remembered. The caller owns the visibility, and a press anywhere on the layer asks
 * it to close through setIsVisible.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'

interface Props {
  visible: boolean
  setIsVisible: (isVisible: boolean) => void
}

/** Where nobody can sign up yet: sends people to the app. */
export function AppClipOverlay({visible, setIsVisible}: Props) {
  const {t} = useLingui()
  // Returning null takes the animated view out of the tree, which is what starts its FadeOut; the
  // caller should therefore keep this component mounted and change visible.
  if (!visible) return null
  return (
    <Animated.View entering={FadeIn} exiting={FadeOut} style={[StyleSheet.absoluteFill, a.z_50]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t`Close`}
        onPress={() => setIsVisible(false)}
        style={[a.flex_1, a.px_lg, a.gap_sm, styles.layer]}
      >
        <Text style={[a.text_4xl, a.font_semi_bold, styles.text, {lineHeight: 40}]}>
          <Trans>Download Mirvak to get started!</Trans>
        </Text>
        <Text style={[a.text_lg, styles.text]}>
          <Trans>
            We'll remember the starter pack you chose and use it when you create an account in the
            app.
          </Trans>
        </Text>
      </Pressable>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  layer: {paddingTop: 250, backgroundColor: 'rgba(0, 0, 0, 0.95)'},
  text: {color: '#FFFFFF'},
})
