import {StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {LIVE} from '@/components/live/look'
import {IS_GAMES_APP} from '@/env'
import {useReanimatedKeyboardAnimation} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {RoomChat} from './chat/RoomChat'
import {Foot} from './Foot'
import {LiveShoppingBar} from './shopping/LiveShoppingBar'
import type {LiveOrder} from './shopping/useLiveOrder'
import type {Room} from './useRoom'

interface Props {
  room: Room
  order: LiveOrder['order']
  /** Where the head ends. */
  ceiling: number
  /** The height of the keyboard. */
  typing: number
}

const LEAST_CHAT = 96

/** Chat, what is for sale, and the foot: they go up with the keyboard, and nothing else does. */
export function Lower({room, order, ceiling, typing}: Props) {
  const {height, width} = useWindowDimensions()
  const {bottom} = useSafeAreaInsets()
  const {session, isHost, chat, sheet, setSheet, closeSheet, setPerson} = room
  const {streamId, hostDid} = session
  const keyboard = useReanimatedKeyboardAnimation()
  const lifted = useAnimatedStyle(() => ({
    transform: [{translateY: Math.min(0, keyboard.height.get() + bottom)}],
  }))
  const free = height - Math.max(typing, bottom) - ceiling - LIVE.FOOT - 24
  const chatHeight = Math.max(LEAST_CHAT, Math.min(height * LIVE.CHAT_SHARE, free))
  return (
    <Animated.View
      pointerEvents="box-none"
      style={[styles.low, {paddingBottom: bottom + 8}, lifted]}
    >
      <View style={styles.chat}>
        <RoomChat
          session={session}
          isHost={isHost}
          chat={chat}
          height={chatHeight}
          width={width - 100}
          onPerson={setPerson}
        />
      </View>
      {streamId && !IS_GAMES_APP && (
        <LiveShoppingBar
          streamId={streamId}
          isHost={isHost}
          hostDid={hostDid}
          order={order}
          isOpen={sheet === 'shop'}
          onOpen={() => setSheet('shop')}
          onClose={() => closeSheet('shop')}
        />
      )}
      <Foot room={room} isTyping={typing > 0} />
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  low: {position: 'absolute', left: 0, right: 0, bottom: 0, gap: 8},
  chat: {marginHorizontal: LIVE.SIDE, pointerEvents: 'box-none'},
})
