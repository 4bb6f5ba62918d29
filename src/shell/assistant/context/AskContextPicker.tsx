/*
 * Draws the chats as a group of radios and reports which one was tapped. The caller owns the
 * choice: a tap goes up through `onPick`, and the mark moves when a new `picked` comes down.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {ChosenMark} from '@/components/controls/ChosenMark'
import {useIslandPress} from '@/components/island/press'
import {useRow} from '@/components/kit/row'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {InboxChat} from '@/state/messages/inbox-island/rows'

interface Props {
  chats: readonly InboxChat[]
  picked: InboxChat | null
  /**
   * The amount is null on every tap, since a tap here settles which chat is meant and not how much
   * of it. A null chat takes the pick back.
   */
  onPick: (chat: InboxChat | null, n: null) => void
}

/** The conversations, of which one at most can be given to the assistant. */
export const AskContextPicker = ({chats, picked, onPick}: Props) => (
  <View role="radiogroup">
    {chats.map(chat => {
      // Compared by key and not by object, so the mark holds when the list arrives anew with fresh
      // objects.
      const isPicked = chat.key === picked?.key
      // Tapping the picked chat again hands up null and so clears the choice, where a usual radio
      // would stay on.
      return (
        <ChatChoice
          key={chat.key}
          chat={chat}
          isPicked={isPicked}
          onPress={() => onPick(isPicked ? null : chat, null)}
        />
      )
    })}
  </View>
)

interface ChoiceProps {
  chat: InboxChat
  isPicked: boolean
  onPress: () => void
}

function ChatChoice({chat, isPicked, onPress}: ChoiceProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  const press = useIslandPress()
  const {name, avatar, group, preview} = chat
  // The label says the selection in words, besides `aria-checked`. An empty preview is left out
  // altogether, so the name alone sits in the middle of the row.
  return (
    <Pressable
      testID={`askAbout-${chat.key}`}
      role="radio"
      aria-checked={isPicked}
      accessibilityLabel={isPicked ? t`${name}, selected` : name}
      {...press(onPress)}
      style={({pressed}) => [styles.row, row, pressed && {opacity: 0.6}]}
    >
      <UserAvatar size={40} type={group ? 'list' : 'user'} avatar={avatar} name={name} />
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold]}>
          {name}
        </Text>
        {!!preview && (
          <Text emoji numberOfLines={1} style={[a.text_sm, atoms.text_contrast_medium]}>
            {preview}
          </Text>
        )}
      </View>
      <ChosenMark isChosen={isPicked} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  row: {minHeight: 56, alignItems: 'center', gap: 12, paddingVertical: 6},
})
