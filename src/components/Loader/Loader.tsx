import {type StyleProp, type TextStyle, View, type ViewStyle} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import Svg, {Path} from 'react-native-svg'
import {type IconSize, sizes} from '@/components/icons/template'
import {AskMirvakStill} from '@/components/star/drawing'
import {MARK_PATH, STAR_BOX, starPaceAngle, starPaceRush} from '@/components/star/star'
import {TurningMark} from '@/components/star/TurningMark'
import {flatten, useTheme} from '@/components/theme'
import {useA11y} from '@/state/device/a11y'
import {beats, useTurningSlot} from './turning'

interface Props {
  size?: IconSize
  /** The colour where the star is drawn in one colour. */
  fill?: string
  style?: StyleProp<ViewStyle | TextStyle>
}

const edgeOf = (size: IconSize) => (typeof size === 'number' ? size : (sizes[size] ?? sizes.md))

/** The app's one busy indicator. */
export function Loader({size = 'md', style}: Props) {
  const {reduceMotionEnabled} = useA11y()
  const turns = useTurningSlot(!reduceMotionEnabled)
  const edge = edgeOf(size)
  return (
    <Busy edge={edge} style={style}>
      {turns ? (
        <Hurrying size={edge} />
      ) : (
        <View style={{opacity: 0.7}}>
          <AskMirvakStill size={edge} />
        </View>
      )}
    </Busy>
  )
}

/** The loader for a filled ground, where the star's own colours would drown: one colour that pulses. */
export function PlainLoader({size = 'md', fill, style}: Props) {
  const {reduceMotionEnabled} = useA11y()
  const pulses = useTurningSlot(!reduceMotionEnabled)
  const {atoms} = useTheme()
  const edge = edgeOf(size)
  const own = (flatten(style) as TextStyle | undefined)?.color
  const color = fill ?? own ?? atoms.text_contrast_high.color
  return (
    <Busy edge={edge} style={style}>
      {pulses ? (
        <Breathing size={edge} fill={color} />
      ) : (
        <View style={{opacity: 0.7}}>
          <Star size={edge} fill={color} />
        </View>
      )}
    </Busy>
  )
}

function Busy({
  edge,
  style,
  children,
}: {
  edge: number
  style: Props['style']
  children: React.ReactNode
}) {
  return (
    <View
      accessible
      role="progressbar"
      aria-busy
      style={[{width: edge, height: edge}, style as StyleProp<ViewStyle>]}
    >
      {children}
    </View>
  )
}

function Hurrying({size}: {size: number}) {
  const turn = useAnimatedStyle(() => ({
    transform: [{rotate: `${starPaceAngle(beats.get() % 1)}deg`}],
  }))
  return <TurningMark size={size} turn={turn} />
}

function Breathing({size, fill}: {size: number; fill: StarProps['fill']}) {
  const pulse = useAnimatedStyle(() => ({opacity: 0.45 + 0.55 * starPaceRush(beats.get() % 1)}))
  return (
    <Animated.View style={pulse}>
      <Star size={size} fill={fill} />
    </Animated.View>
  )
}

interface StarProps {
  size: number
  fill: TextStyle['color']
}

const Star = ({size, fill}: StarProps) => (
  <Svg width={size} height={size} viewBox={STAR_BOX}>
    <Path d={MARK_PATH} fill={fill as string} />
  </Svg>
)
