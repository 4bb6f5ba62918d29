import {StyleSheet, View} from 'react-native'
import Animated, {FadeInUp, FadeOut} from 'react-native-reanimated'
import {Text} from '@/components/Text/Text'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import {useSafeAreaInsets} from '@/platform/safe-area'

/** A word on the lines, over whatever the table shows. */
export function StatusPill({text}: {text: string}) {
  const {top} = useSafeAreaInsets()
  return (
    <View style={[styles.place, {top: top + 8}]}>
      <Animated.View
        key={text}
        entering={FadeInUp.duration(180)}
        exiting={FadeOut.duration(160)}
        style={styles.pill}
      >
        <Text testID="sigStatus" accessibilityLiveRegion="polite" style={styles.words}>
          {text}
        </Text>
      </Animated.View>
    </View>
  )
}

const HEIGHT = 34

const styles = StyleSheet.create({
  place: {position: 'absolute', left: 0, right: 0, alignItems: 'center', pointerEvents: 'none'},
  pill: {
    minHeight: HEIGHT,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: scap(HEIGHT),
    borderWidth: 1,
    borderColor: S.glassLine,
    backgroundColor: S.duskDeep,
  },
  words: {color: S.text, fontSize: SFONT.mid, fontWeight: '700', textAlign: 'center'},
})
