import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {useIslandFull} from '@/components/island/grow'
import {useIslandPress} from '@/components/island/press'
import {useTheme} from '@/components/theme'
import {useA11y} from '@/state/device/a11y'

/** Who listens to the screen, and can't drag the island, makes it whole by this. */
export function WholeCircle({onPress}: {onPress: () => void}) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const press = useIslandPress()
  const {screenReaderEnabled} = useA11y()
  const full = useIslandFull()
  const place = useAnimatedStyle(() => ({display: full.get() === 1 ? 'none' : 'flex'}))
  if (!screenReaderEnabled) return null
  return (
    <Animated.View style={[styles.place, place]}>
      <Pressable
        testID="hubWhole"
        accessibilityRole="button"
        accessibilityLabel={t`Fill the screen`}
        {...press(onPress)}
        style={styles.touch}
      >
        <View style={[styles.grip, {backgroundColor: palette.contrast_200}]} />
      </Pressable>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  place: {position: 'absolute', top: 0, alignSelf: 'center'},
  touch: {padding: 5, paddingHorizontal: 24},
  grip: {width: 32, height: 4, borderRadius: 2},
})
