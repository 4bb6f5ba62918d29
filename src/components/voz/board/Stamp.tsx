import {useEffect, useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {FadeOut, ZoomIn} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import type {SigState} from '@/lib/voz/engine/types'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import {PROMPT_H} from '@/lib/voz/stage/measures'
import {gathered} from '@/lib/voz/stage/spots'
import {
  GLOSS_LINE,
  GLOSS_SIZE,
  STAMP_PAD_BOTTOM,
  STAMP_PAD_TOP,
  type StampRoom,
  stampFit,
  stampRoom,
  WORD_LINE,
} from '@/lib/voz/stage/stamp'
import type {Box, SigStage} from '@/lib/voz/stage/types'
import type {CallWords} from '@/lib/voz/words/call'
import {iso} from '@/lib/voz/words/inline'
import {announce} from '@/platform/accessibility'
import {Measure} from '../Measure'

interface Props {
  stage: SigStage
  words: CallWords
  state: SigState
  /** The box of the numbers in the sand. */
  numbers?: Box
  /** The coach sits at the bottom. */
  coachLow?: boolean
}

const INKS = {gold: S.goldBright, ember: S.emberBright, plain: S.text} as const
const PAD = 14
const GAP = 8
const MOST_SCALE = 1.3

/** What the table calls out: a word on the sand, and what it means. */
export function Stamp({stage, words, state, numbers, coachLow}: Props) {
  const {big, small} = words
  useEffect(() => announce(small ? `${big} ${small}` : big), [big, small])
  const room = stage.scene
    ? sceneRoom(stage)
    : stampRoom(stage, {coachLow, gathered: gathered(state), numbers})
  if (!room) return null
  const Setting = room.order === 'line' ? OnOneLine : WordAbove
  return <Setting key={`${big}${small}`} stage={stage} words={words} room={room} />
}

/** Over a painted scene a call has the line of the prompt. */
const sceneRoom = ({zone, prompt, w}: SigStage): StampRoom => ({
  top: prompt,
  left: zone.x,
  right: w - zone.x - zone.w,
  order: 'line',
})

interface SetProps {
  stage: SigStage
  words: CallWords
  room: StampRoom
}

const entering = ZoomIn.springify().damping(16)
const exiting = FadeOut.duration(160)

/** In the play: the word and its meaning share the prompt's line. */
function OnOneLine({stage, words, room}: SetProps) {
  const {row} = useReading()
  const {fontScale} = useWindowDimensions()
  const scale = Math.min(fontScale, MOST_SCALE)
  const [wide, setWide] = useState<{big?: number; small?: number}>({})
  const {big, small, tone} = words
  const most = stage.w - room.left - room.right - 2 * PAD
  const full = (wide.big ?? 0) + (small ? GAP + (wide.small ?? 0) : 0)
  const isKnown = wide.big !== undefined && (!small || wide.small !== undefined)
  const fit = Math.min(scale, full > 0 ? most / full : 1)
  return (
    <>
      <Measure
        words={big}
        style={{...styles.word, fontSize: SFONT.title}}
        onWidth={width => setWide(now => ({...now, big: width}))}
      />
      {!!small && (
        <Measure
          words={small}
          style={{...styles.gloss, fontSize: SFONT.mid}}
          onWidth={width => setWide(now => ({...now, small: width}))}
        />
      )}
      <View
        testID="sigStamp"
        style={[
          styles.room,
          {left: room.left, right: room.right, bottom: stage.h - room.top - PROMPT_H - 2},
        ]}
      >
        {isKnown && (
          <Animated.View
            entering={entering}
            exiting={exiting}
            style={[row, styles.plate, styles.line]}
          >
            <Words
              text={big}
              style={[styles.word, {color: INKS[tone], fontSize: SFONT.title * fit}]}
            />
            {!!small && <Words text={small} style={[styles.gloss, {fontSize: SFONT.mid * fit}]} />}
          </Animated.View>
        )}
      </View>
    </>
  )
}

/** Once the pieces are gathered there is room for the word in large, with its meaning below. */
function WordAbove({words, room}: SetProps) {
  const {fontScale} = useWindowDimensions()
  const scale = Math.min(fontScale, MOST_SCALE)
  const {big, small, tone} = words
  const fit = stampFit(room, 1, scale)
  const {left, right} = room.wide ?? room
  const size = GLOSS_SIZE * scale * fit.gloss
  return (
    <View testID="sigStamp" style={[styles.room, {left, right, top: room.top}]}>
      <Animated.View entering={entering} exiting={exiting} style={[styles.plate, styles.above]}>
        <Words
          text={big}
          style={[
            styles.word,
            {
              color: INKS[tone],
              fontSize: WORD_LINE * 0.72 * fit.word,
              lineHeight: WORD_LINE * fit.word,
            },
          ]}
        />
        {!!small && (
          <Words
            text={small}
            lines={2}
            style={[styles.gloss, {fontSize: size, lineHeight: size * GLOSS_LINE}]}
          />
        )}
      </Animated.View>
    </View>
  )
}

const Words = ({text, style, lines = 1}: {text: string; style: object[]; lines?: number}) => (
  <Text allowFontScaling={false} numberOfLines={lines} style={style}>
    {iso(text)}
  </Text>
)

const styles = StyleSheet.create({
  room: {position: 'absolute', alignItems: 'center', pointerEvents: 'none'},
  plate: {alignItems: 'center', paddingHorizontal: PAD, backgroundColor: S.glassDeep},
  line: {gap: GAP, minHeight: PROMPT_H + 4, borderRadius: scap(PROMPT_H + 4)},
  above: {paddingTop: STAMP_PAD_TOP, paddingBottom: STAMP_PAD_BOTTOM, borderRadius: 16},
  word: {fontWeight: '900', textAlign: 'center'},
  gloss: {color: S.text, fontWeight: '600', textAlign: 'center'},
})
