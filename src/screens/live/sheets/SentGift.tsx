import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeOut, ZoomIn} from 'react-native-reanimated'
import {LIVE, LIVE_TEXT} from '@/components/live/look'
import {Text} from '@/components/Text/Text'
import {giftWords, keyOf, type RoomLine} from '@/state/live/lines'
import {useAuthor} from '../chat/useAuthor'
import {useNamedGift} from '../chat/useNamedGift'

const STAYS_MS = 1500

/** A gift that has just been given, large over the picture for a moment. */
export function SentGift({lines}: {lines: RoomLine[]}) {
  const last = lines.findLast(({gift, isNew}) => gift && isNew)
  return last ? <Large key={keyOf(last)} line={last} /> : null
}

function Large({line}: {line: RoomLine}) {
  const {did} = line
  const gift = useNamedGift(line.gift)
  const {name, isHidden} = useAuthor(did)
  const [isShown, setShown] = useState(true)
  useEffect(() => {
    // Who gave it may still be on its way.
    if (isHidden) return
    const timer = setTimeout(() => setShown(false), STAYS_MS)
    return () => clearTimeout(timer)
  }, [isHidden])
  if (!gift || !isShown || isHidden) return null
  return (
    <View testID="liveSentGift" style={styles.place}>
      <Animated.View
        entering={ZoomIn.duration(220)}
        exiting={FadeOut.duration(180)}
        style={styles.gift}
      >
        <Text emoji allowFontScaling={false} style={styles.emoji}>
          {gift.emoji}
        </Text>
        <Text emoji numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        <Text style={styles.words}>{giftWords({...gift, emoji: ''}).trim()}</Text>
      </Animated.View>
    </View>
  )
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    top: '14%',
    left: 0,
    right: 0,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  gift: {alignItems: 'center', maxWidth: '80%'},
  emoji: {fontSize: 104, lineHeight: 126},
  name: {
    color: LIVE.white,
    fontSize: 17,
    lineHeight: 22,
    fontWeight: '800',
    ...LIVE_TEXT.shadow,
  },
  words: {
    color: LIVE.gold,
    fontSize: 15,
    lineHeight: 20,
    fontWeight: '700',
    ...LIVE_TEXT.shadow,
  },
})
