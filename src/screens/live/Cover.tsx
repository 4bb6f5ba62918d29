import type {ReactNode} from 'react'
import {Pressable, ScrollView, StyleSheet, View} from 'react-native'
import Animated, {FadeIn} from 'react-native-reanimated'
import {useAnnounced} from '@/components/kit/announced'
import {LIVE} from '@/components/live/look'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'

interface Way {
  label: string
  testID?: string
  onPress: () => void
}

interface Props {
  testID: string
  title: string
  /** A line under it. */
  line?: string
  /** Above the title. */
  face?: ReactNode
  children?: ReactNode
  /** The last one is the white one. */
  ways: Way[]
}

/** Lies over the whole room when there is nothing more to see in it. */
export function Cover({testID, title, line, face, children, ways}: Props) {
  const {top, bottom} = useSafeAreaInsets()
  useAnnounced(title)
  return (
    <Animated.View
      testID={testID}
      entering={FadeIn.duration(220)}
      style={[styles.cover, {paddingTop: top + 24, paddingBottom: bottom + 24}]}
    >
      <ScrollView style={a.self_stretch} contentContainerStyle={styles.middle}>
        {face}
        <Text emoji accessibilityRole="header" style={[styles.title, !!face && {marginTop: 16}]}>
          {title}
        </Text>
        {!!line && (
          <Text emoji style={styles.line}>
            {line}
          </Text>
        )}
        {children}
      </ScrollView>
      <View style={[a.self_stretch, a.gap_md]}>
        {ways.map(({label, testID, onPress}, at) => {
          const isLast = at === ways.length - 1
          return (
            <Pressable
              key={label}
              testID={testID}
              accessibilityRole="button"
              onPress={onPress}
              style={({pressed}) => [
                styles.button,
                a.align_center,
                a.justify_center,
                {backgroundColor: isLast ? LIVE.white : 'rgba(255,255,255,0.14)'},
                pressed && {opacity: 0.6},
              ]}
            >
              <Text style={[styles.label, {color: isLast ? LIVE.night : LIVE.white}]}>{label}</Text>
            </Pressable>
          )
        })}
      </View>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  cover: {
    ...StyleSheet.absoluteFill,
    paddingHorizontal: 24,
    alignItems: 'center',
    backgroundColor: 'rgba(7,9,12,0.94)',
  },
  middle: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingBottom: 16},
  title: {
    color: LIVE.white,
    fontSize: 22,
    lineHeight: 28,
    fontWeight: '800',
    textAlign: 'center',
  },
  line: {
    color: LIVE.quiet,
    fontSize: 15,
    lineHeight: 21,
    fontWeight: '600',
    textAlign: 'center',
    marginTop: 6,
  },
  button: {height: 52, borderRadius: 26},
  label: {fontSize: 17, lineHeight: 22, fontWeight: '800'},
})
