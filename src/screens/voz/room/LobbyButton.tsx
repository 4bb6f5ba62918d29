import {StyleSheet} from 'react-native'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import type {LobbyInk} from '../lobby/ink'

interface Props {
  testID?: string
  label: string
  hint?: string
  /** It stands back behind what matters more. */
  quiet?: boolean
  small?: boolean
  ink: LobbyInk
  onPress: () => void
}

/** A button of the room before the match. */
export const LobbyButton = ({testID, label, hint, quiet, small, ink, onPress}: Props) => (
  <Press
    testID={testID}
    role="button"
    accessibilityLabel={label}
    accessibilityHint={hint}
    hitSlop={6}
    onPress={onPress}
    style={[styles.button, small && styles.small, {backgroundColor: quiet ? S.chip : ink.accent}]}
  >
    <Text numberOfLines={1} style={[styles.word, {color: quiet ? S.text : ink.accentInk}]}>
      {label}
    </Text>
  </Press>
)

const SMALL = 32

const styles = StyleSheet.create({
  button: {
    minHeight: 40,
    paddingHorizontal: 18,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
  },
  small: {minHeight: SMALL, paddingHorizontal: 12, borderRadius: scap(SMALL)},
  word: {fontSize: SFONT.mid, fontWeight: '800'},
})
