/*
 * Shows a row of fixed emoji buttons and hands the pressed one to its caller. It sends nothing
 * itself and keeps no state.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'

/**
 * Each string is the key, the picture and the value given to onReact, so no emoji may stand here
 * twice.
 */
const REACTIONS = ['❤️', '👏', '😂', '🔥', '🙏']

/** What one can say without a word. */
export function ReactionBar({onReact}: {onReact: (emoji: string) => void}) {
  const {t} = useLingui()
  const {row} = useReading()
  return (
    <View style={[row, a.justify_center, a.gap_sm]}>
      {REACTIONS.map(emoji => (
        <Pressable
          key={emoji}
          role="button"
          accessibilityLabel={t`React with ${emoji}`}
          onPress={() => onReact(emoji)}
          style={({pressed}) => [
            a.align_center,
            a.justify_center,
            styles.button,
            pressed && {transform: [{scale: 1.2}]},
          ]}
        >
          <Text allowFontScaling={false} emoji style={styles.emoji}>
            {emoji}
          </Text>
        </Pressable>
      ))}
    </View>
  )
}

/**
 * A pressed button grows by a fifth, from 44 to about 53. As a transform this leaves its
 * neighbours where they are.
 */
const styles = StyleSheet.create({
  button: {width: 44, height: 44, borderRadius: 22, backgroundColor: 'rgba(255,255,255,0.08)'},
  emoji: {fontSize: 20, lineHeight: 26},
})
