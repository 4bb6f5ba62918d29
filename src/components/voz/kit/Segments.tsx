/*
 * Shows a few choices side by side and reports a tap on another one. The chosen key belongs to the
 * caller: a tap only calls onChoose, and the gold moves when the caller passes the new key back.
 */
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import {useHaptics} from '@/state/preferences/useHaptics'

interface Props<Key extends string | number> {
  /** What is chosen here. */
  label: string
  /**
   * Keys must differ from one another, since they serve as React keys, as the ends of the test IDs
   * and as what is compared with chosen.
   */
  choices: readonly {key: Key; name: string}[]
  /**
   * When this matches none of the choices, no segment is marked and a tap on any of them is
   * reported.
   */
  chosen: Key
  testID?: string
  onChoose: (key: Key) => void
}

/** A few choices in one capsule, of which one holds. */
export function Segments<Key extends string | number>(props: Props<Key>) {
  const {label, choices, chosen, testID, onChoose} = props
  const {row} = useReading()
  const haptics = useHaptics()
  return (
    <View role="radiogroup" accessibilityLabel={label} style={[row, styles.capsule]}>
      {choices.map(({key, name}) => {
        // The comparison is strict, so the number 8 and the string '8' are different choices.
        const isChosen = key === chosen
        return (
          <Pressable
            key={key}
            testID={testID && `${testID}-${key}`}
            role="radio"
            aria-checked={isChosen}
            accessibilityLabel={name}
            hitSlop={{top: 4, bottom: 4}}
            onPress={() => {
              // A tap on the choice that already holds ends here, with no haptics and no call, so
              // the caller hears only of changes.
              if (isChosen) return
              haptics('Light')
              onChoose(key)
            }}
            style={({pressed}) => [
              styles.choice,
              isChosen && {backgroundColor: S.gold},
              pressed && {opacity: 0.7},
            ]}
          >
            <Text
              numberOfLines={1}
              maxFontSizeMultiplier={1.4}
              style={[styles.word, isChosen && {color: S.ink}]}
            >
              {name}
            </Text>
          </Pressable>
        )
      })}
    </View>
  )
}

/**
 * The capsule adds 2 of padding above and below, 36 + 4 = 40, which is why its radius is reckoned
 * from HEIGHT + 4.
 */
const HEIGHT = 36

const styles = StyleSheet.create({
  capsule: {padding: 2, borderRadius: scap(HEIGHT + 4), backgroundColor: S.chipQuiet},
  choice: {
    minHeight: HEIGHT,
    minWidth: HEIGHT,
    paddingHorizontal: 12,
    borderRadius: scap(HEIGHT),
    alignItems: 'center',
    justifyContent: 'center',
  },
  word: {color: S.text, fontSize: SFONT.mid, fontWeight: '800'},
})
