import {useLingui as useI18n} from '@lingui/react'
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {TimeElapsed} from '@/components/controls/TimeElapsed'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {WireMessage} from '@/lib/messages/api/types'
import {memberName} from '@/lib/messages/preview'
import {snippetOf} from '@/lib/messages/snippet'
import {useSession} from '@/state/session'
import type {Member} from '../message/context'

interface Props {
  message: Pick<WireMessage, 'sender' | 'text' | 'createdAt'>
  /** What was looked for. */
  query: string
  members: readonly Member[]
  onPress: () => void
}

/** A message of the conversation that is searched, with the words that were found. */
export function SearchResult({message, query, members, onPress}: Props) {
  const {t} = useLingui()
  const {_} = useI18n()
  const named = useNamed()
  const {atoms} = useTheme()
  const reading = useReading()
  const userDid = useSession().currentAccount?.did
  const sender = members.find(({did}) => did === message.sender.did)
  const senderName = memberName({_}, sender)
  const name = message.sender.did === userDid ? t`You` : senderName
  const text = message.text ?? ''
  const [before, found, after] = snippetOf(text, query)
  return (
    <Pressable
      testID="foundMessage"
      accessibilityRole="button"
      accessibilityLabel={named(name, text)}
      onPress={onPress}
      style={({pressed}) => [
        reading.row,
        a.gap_md,
        a.px_lg,
        a.py_md,
        pressed && atoms.bg_contrast_25,
      ]}
    >
      <UserAvatar avatar={sender?.avatar} name={senderName} size={40} />
      <View style={[a.flex_1, a.gap_2xs, {minWidth: 0}]}>
        <View style={[reading.row, a.align_center, a.gap_sm]}>
          <Text
            emoji
            numberOfLines={1}
            style={[a.flex_1, a.text_sm, a.font_semi_bold, a.leading_snug]}
          >
            {name}
          </Text>
          <TimeElapsed timestamp={message.createdAt}>
            {({timeElapsed}) => (
              <Text style={[a.text_xs, a.tabular, atoms.text_contrast_medium]}>{timeElapsed}</Text>
            )}
          </TimeElapsed>
        </View>
        <Text emoji numberOfLines={2} style={[a.text_md, a.leading_snug, atoms.text_contrast_high]}>
          {before}
          <Text style={[a.text_md, a.font_bold, atoms.text]}>{found}</Text>
          {after}
        </Text>
      </View>
    </Pressable>
  )
}
