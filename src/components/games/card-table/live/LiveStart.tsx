import {StyleSheet} from 'react-native'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {cap, FONT, T} from '@/lib/games/look/table'

interface Props {
  testID: string
  label: string
  hint: string
  isOff?: boolean
  onPress: () => void
}

/** Begins the game of a live. */
export const LiveStart = ({testID, label, hint, isOff = false, onPress}: Props) => (
  <Press
    testID={testID}
    role="button"
    accessibilityLabel={label}
    accessibilityHint={hint}
    aria-disabled={isOff}
    disabled={isOff}
    onPress={onPress}
    style={[styles.button, isOff && {opacity: 0.45}]}
  >
    <Text style={styles.word}>{label}</Text>
  </Press>
)

const HEIGHT = 46

const styles = StyleSheet.create({
  button: {
    minHeight: HEIGHT,
    borderRadius: cap(HEIGHT),
    paddingHorizontal: 26,
    backgroundColor: T.gold,
    alignItems: 'center',
    justifyContent: 'center',
  },
  word: {color: T.ink, fontSize: FONT.lead, fontWeight: '800'},
})
