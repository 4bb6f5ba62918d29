/*
 * Shows what is left of a limited text as a number beside a ring. measureLength supplies the
 * number, the share to fill and whether the limit is passed; Ring draws an outline and lays the
 * share over it as a dashed stroke. Past the limit both take the warning colour and the ring
 * becomes a pie.
 */
import {type StyleProp, type TextStyle, View, type ViewStyle} from 'react-native'
import Svg, {Circle} from 'react-native-svg'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {MAX_GRAPHEME_LENGTH} from '@/lib/posts/limits'
import {measureLength} from './length'

interface Props {
  /** The length already used. */
  count: number
  max?: number
  style?: StyleProp<ViewStyle>
  textStyle?: StyleProp<TextStyle>
  /** The ring's diameter. */
  size?: number
}

const OVER = '#e60000'

/** How much of a limited text is left, as a number and as a ring. */
export function CharProgress({count, max, style, textStyle, size = 30}: Props) {
  const {atoms, palette} = useTheme()
  const reading = useReading()
  // A `max` of 0 falls back to the general limit too, not just a missing one.
  const {left, isOver, share} = measureLength(count, max || MAX_GRAPHEME_LENGTH)
  return (
    <View style={[reading.row, a.align_center, a.justify_end, a.gap_sm, style]}>
      <Text
        testID="charsLeft"
        style={[
          a.text_sm,
          a.tabular,
          reading.textEnd,
          isOver ? {color: OVER} : atoms.text,
          textStyle,
        ]}
      >
        {left}
      </Text>
      <Ring
        size={size}
        share={share}
        isPie={isOver}
        border={isOver ? OVER : palette.contrast_100}
        fill={isOver ? OVER : palette.primary_500}
      />
    </View>
  )
}

interface RingProps {
  size: number
  /** From 0 to 1. */
  share: number
  isPie: boolean
  border: string
  fill: string
}

export function Ring({size, share, isPie, border, fill}: RingProps) {
  const middle = size / 2
  // A pie is a stroke as thick as the circle's radius.
  const width = isPie ? middle - 3 : 3
  // A stroke lies half on each side of its line. At size 30 the pie has width 12 and radius 6 and
  // so fills everything from the centre to 12, where its outline begins. The ring has radius 12.5
  // and width 3 and ends at 14, inside the drawing's 15.
  const radius = isPie ? width / 2 : middle - 2.5
  // The gap is a whole circumference, so the dash shows only once: at size 30 a share of 0.25
  // draws about 19.6 of 78.5. Circles start at the right, so the stroke is turned back by 90
  // degrees to begin at the top.
  const round = 2 * Math.PI * radius
  // Round ends would paint a dot at a share of 0 and spill over the edges of a pie's slice, so
  // these two cases have flat ones.
  return (
    <Svg width={size} height={size} aria-hidden>
      <Circle
        cx={middle}
        cy={middle}
        r={isPie ? middle - 2 : radius}
        stroke={border}
        strokeWidth={isPie ? 2 : 3}
        fill="none"
      />
      <Circle
        cx={middle}
        cy={middle}
        r={radius}
        stroke={fill}
        strokeWidth={width}
        strokeLinecap={isPie || share === 0 ? 'butt' : 'round'}
        strokeDasharray={`${share * round} ${round}`}
        transform={`rotate(-90 ${middle} ${middle})`}
        fill="none"
      />
    </Svg>
  )
}
