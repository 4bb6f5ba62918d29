/*
 * Draws the back of a playing card as layers in a box of 100 by 140, scaled to the width asked
 * for. Ink covers the whole outline, a diagonal gradient lies on it, and a thin frame and the
 * chosen pattern come last. The pattern is looked up in PATTERNS and clipped, so its drawings may
 * run past the frame.
 */
import {memo} from 'react'
import Svg, {ClipPath, Defs, G, LinearGradient, Rect, Stop} from 'react-native-svg'
import {useDrawingKey} from '@/components/star/drawing'
import {type BackLook, CARD_BACK_RATIO} from '@/lib/games/look/looks'
import {T} from '@/lib/games/look/table'
import {PATTERNS} from './patterns'

/**
 * Each rectangle lies inside the one before: the panel 2 units in, which leaves a rim of ink, and
 * the field 5 units in.
 */
const OUTLINE = {width: 100, height: 140, rx: 8}
const PANEL = {x: 2, y: 2, width: 96, height: 136, rx: 6}
const FIELD = {x: 5, y: 5, width: 90, height: 130, rx: 4}

interface Props {
  look: BackLook
  width: number
  /** Where several backs stand on one screen, each has its own. */
  id?: string
}

/** A back that one can choose for the cards. */
export const CardBackArt = memo(function CardBackArt({look, width, id = 'b'}: Props) {
  const {ground, ink, pattern} = look
  const key = useDrawingKey()
  const fall = `cb-${id}`
  const Pattern = PATTERNS[pattern]
  return (
    <Svg width={width} height={CARD_BACK_RATIO * width} viewBox="0 0 100 140">
      <Defs>
        <LinearGradient id={fall} x1="0" y1="0" x2="1" y2="1">
          <Stop offset="0" stopColor={ground[0]} />
          <Stop offset="1" stopColor={ground[1]} />
        </LinearGradient>
        <ClipPath id={key}>
          <Rect {...FIELD} />
        </ClipPath>
      </Defs>
      <Rect {...OUTLINE} fill={T.back} />
      <Rect {...OUTLINE} fill={ink} />
      <Rect {...PANEL} fill={`url(#${fall})`} />
      <Rect {...FIELD} fill="none" stroke={ink} strokeWidth={0.6} strokeOpacity={0.45} />
      <G clipPath={`url(#${key})`}>
        <Pattern ink={ink} />
      </G>
    </Svg>
  )
})
