/*
 * Draws one message of the chat as a name and its text side by side. The message brings only the
 * sender's identifier, so the name comes from a profile query, and a stand-by cut from the
 * identifier fills in until that has an answer.
 */
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {SPACE} from './look'

interface Named {
  displayName?: string
  handle: string
}

/** Without a name of their own people go by their username, or by a few letters of their address. */
const senderName = (profile: Named | undefined, did: string) =>
  sanitizeDisplayName(profile?.displayName) ||
  (profile ? displayHandle(profile.handle, '') : did.slice(8, 16))

/** A line of the room's chat. */
export function ChatBubble({msg: {userDid, text}}: {msg: {userDid: string; text: string}}) {
  const {atoms} = useTheme()
  const {row} = useReading()
  // Undefined at first. The name is then the eight characters from the ninth on:
  // "did:plc:abcdefghijkl" reads "abcdefgh".
  const {data} = useProfileQuery({did: userDid})
  return (
    <View style={[row, a.gap_sm, a.py_xs]}>
      <Text emoji numberOfLines={1} style={[a.text_sm, a.font_bold, a.leading_snug, styles.name]}>
        {senderName(data, userDid)}
      </Text>
      <Text emoji style={[a.flex_shrink, a.text_sm, a.leading_snug, atoms.text]}>
        {text}
      </Text>
    </View>
  )
}

/**
 * The name never gives way to a long text, but takes at most 40% of the row; the text wraps in
 * what is left.
 */
const styles = StyleSheet.create({
  name: {color: SPACE.accent, maxWidth: '40%', flexShrink: 0},
})
