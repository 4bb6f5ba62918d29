import {useLingui} from '@lingui/react/macro'
import {FlatList, Pressable, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {LIVE} from '@/components/live/look'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {ChatField} from '@/screens/live/chat/ChatField'
import {HeardLines} from '@/screens/live/chat/HeardLines'
import {useAuthor} from '@/screens/live/chat/useAuthor'
import {useNamedGift} from '@/screens/live/chat/useNamedGift'
import {ChatBubble} from '@/shell/talks/kit/ChatBubble'
import {giftWords, keyOf, type RoomLine} from '@/state/live/lines'
import type {Talk} from './useTalk'

interface Props {
  talk: Talk
  isHost: boolean
  onPerson: (did: string) => void
}

/** What is written in the room, the newest at its foot, and where one writes. */
export function SpaceChat({talk: {chat, isMuted, isChatOpen}, isHost, onPerson}: Props) {
  const {t} = useLingui()
  return (
    <View testID="spaceLines" style={[a.flex_1, a.px_lg, a.gap_md, a.pb_lg]}>
      {chat.lines.length ? (
        <FlatList
          inverted
          data={chat.lines.toReversed()}
          keyExtractor={keyOf}
          renderItem={({item}) => (
            <Line
              line={item}
              isOwnRoom={isHost}
              onPerson={onPerson}
              onRetry={() => chat.retry(item.id)}
            />
          )}
          keyboardShouldPersistTaps="always"
          showsVerticalScrollIndicator={false}
          style={a.flex_1}
        />
      ) : (
        <View style={[a.flex_1, a.align_center, a.justify_center]}>
          <Text style={[a.text_sm, a.text_center, {color: LIVE.quiet}]}>
            {t`Nobody has written anything yet.`}
          </Text>
        </View>
      )}
      <HeardLines lines={chat.lines} isOwnRoom={isHost} />
      <ChatField chat={chat} isOpen={isChatOpen} isMuted={isMuted} />
    </View>
  )
}

interface LineProps {
  line: RoomLine
  isOwnRoom: boolean
  onPerson: (did: string) => void
  onRetry: () => void
}

function Line({line, isOwnRoom, onPerson, onRetry}: LineProps) {
  const {t} = useLingui()
  const {selfStart} = useReading()
  const {isHidden} = useAuthor(line.did, isOwnRoom && line.kind === 'chat')
  const gift = useNamedGift(line.gift)
  if (isHidden && !line.isHere) return null
  const {did, hasFailed, isPending, reason} = line
  const text = gift ? giftWords(gift) : line.text
  return (
    <Pressable
      testID="spaceLine"
      accessibilityRole="button"
      accessibilityHint={hasFailed ? t`Sends it again` : t`Shows who this is`}
      onPress={() => (hasFailed ? onRetry() : onPerson(did))}
      style={({pressed}) => (pressed || isPending) && {opacity: 0.55}}
    >
      <ChatBubble msg={{userDid: did, text}} />
      {hasFailed && (
        <Text style={[selfStart, a.text_xs, a.font_bold, {color: LIVE.gold}]}>
          {`${reason || t`Not sent`} · ${t`Try again`}`}
        </Text>
      )}
    </Pressable>
  )
}
