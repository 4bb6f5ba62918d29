/*
 * Lays out one button for each entry of `QUICK_SIDES` and hands the pressed entry to the caller.
 * It keeps no choice of its own, and fades in and out as the parent mounts and unmounts it.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeInDown, FadeOut} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {SFONT, scap} from '@/lib/voz/look/look'
import {QUICK_SIDES, type QuickSide} from '@/lib/voz/screen/lobby'
import type {LobbyInk} from './ink'

/** How many play on each side of a quick game. */
export function QuickSides({ink, onPick}: {ink: LobbyInk; onPick: (side: QuickSide) => void}) {
  const {t} = useLingui()
  const {row} = useReading()
  return (
    <Animated.View entering={FadeInDown.duration(160)} exiting={FadeOut.duration(90)}>
      <View testID="sigQuickSides" style={[styles.sides, row]}>
        {QUICK_SIDES.map(side => {
          // Two names for one number, as both sides are equally large: a side of 2 reads "2
          // against 2". The macro names the placeholders after these variables, so a translation
          // can place each by itself; using `side` twice would give both the same name.
          const near = side
          const far = side
          const label = t`${near} against ${far}`
          return (
            <Press
              key={side}
              testID={`sigQuickSide-${side}`}
              role="button"
              accessibilityLabel={label}
              accessibilityHint={t`Plays the next people who come`}
              onPress={() => onPick(side)}
              style={[styles.side, {borderColor: ink.accent}]}
            >
              <Text
                numberOfLines={1}
                maxFontSizeMultiplier={1.4}
                style={[styles.label, {color: ink.accentBright}]}
              >
                {label}
              </Text>
            </Press>
          )
        })}
      </View>
    </Animated.View>
  )
}

/**
 * The height of 44 is also what the radius is worked out from, so change both numbers together.
 */
const styles = StyleSheet.create({
  sides: {gap: 8},
  side: {
    flex: 1,
    minHeight: 44,
    borderRadius: scap(44),
    borderWidth: 1.5,
    paddingHorizontal: 10,
    alignItems: 'center',
    justifyContent: 'center',
  },
  label: {fontSize: SFONT.base, fontWeight: '700'},
})
