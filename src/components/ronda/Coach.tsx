import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {Text} from '@/components/Text/Text'
import {cap, FONT} from '@/lib/games/look/table'
import type {Card} from '@/lib/ronda/deck'
import {R} from '@/lib/ronda/look'
import {previewPlay, type RondaView} from '@/lib/ronda/view'
import {describePlay} from './describe'

const YOUR_TURN_MS = 4000
const HINT_MS = 8000

/** Whoever thinks for long gets a word, and then a card that looks good. */
export function useNudges(isMine: boolean, view: RondaView, hints: boolean) {
  const [isCalled, setCalled] = useState(false)
  const [hinted, setHinted] = useState<Card | null>(null)
  const findGood = useEffectEvent(() => {
    const {cards} = view.hand
    const worth = cards.map(card => {
      const {capture, points} = previewPlay(view, card)
      return points * 3 + (capture ? capture.taken.length + capture.stolen.length : 0)
    })
    setHinted(cards[worth.indexOf(Math.max(...worth))] ?? null)
  })
  useEffect(() => {
    if (!isMine) return
    const timers = [setTimeout(setCalled, YOUR_TURN_MS, true)]
    if (hints) timers.push(setTimeout(() => findGood(), HINT_MS))
    return () => {
      for (const timer of timers) clearTimeout(timer)
      setCalled(false)
      setHinted(null)
    }
  }, [isMine, hints])
  return {isCalled, hinted}
}

interface Props {
  bottom: number
  /** What the lifted card would do. */
  preview: ReturnType<typeof previewPlay> | undefined
  isHinted: boolean
  isCalled: boolean
}

/** One line over the hand: what a card brings, or whose turn it is. */
export function Coach({bottom, preview, isHinted, isCalled}: Props) {
  const {t, i18n} = useLingui()
  const kind = preview ? (preview.capture ? 'takes' : 'lays') : isHinted ? 'hint' : 'turn'
  if (!preview && !isHinted && !isCalled) return null
  const words = preview
    ? describePlay(preview, i18n._.bind(i18n))
    : isHinted
      ? t`This one looks good`
      : t`Your turn`
  return (
    <Animated.View
      key={kind}
      entering={FadeIn.duration(140)}
      exiting={FadeOut.duration(120)}
      style={[styles.row, {bottom}]}
    >
      <View style={[styles.pill, kind === 'hint' && styles.hint, kind === 'turn' && styles.turn]}>
        <Text
          testID="rondaPill"
          accessibilityLiveRegion="polite"
          numberOfLines={1}
          adjustsFontSizeToFit
          maxFontSizeMultiplier={1.3}
          style={[
            styles.words,
            kind === 'turn' ? {color: R.ink} : kind !== 'lays' && {color: R.goldBright},
          ]}
        >
          {words}
        </Text>
      </View>
    </Animated.View>
  )
}

const PILL = 34
const TURN = 26

const styles = StyleSheet.create({
  row: {
    ...{position: 'absolute', left: 16, right: 16, alignItems: 'center', zIndex: 60},
    pointerEvents: 'none',
  },
  pill: {
    ...{minHeight: PILL, justifyContent: 'center', paddingHorizontal: 16, borderRadius: cap(PILL)},
    ...{backgroundColor: R.glassDeep, borderWidth: 1, borderColor: R.glassLine},
  },
  turn: {
    ...{minHeight: TURN, borderRadius: cap(TURN), paddingHorizontal: 14},
    ...{backgroundColor: R.gold, borderColor: R.goldBright},
  },
  hint: {backgroundColor: R.goldWash, borderColor: R.goldEdge},
  words: {color: R.textSoft, fontSize: FONT.mid, fontWeight: '800'},
})
