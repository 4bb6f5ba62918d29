import {useEffect} from 'react'
import {View} from 'react-native'
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import {Circle, Polyline, Svg} from 'react-native-svg'
import type {IconComponent} from '@/components/icons/template'
import {readingOf} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {atoms as a, useTheme} from '@/components/theme'
import {sparkPoints} from './spark'

/** What a pill begins with. */
export type PillMark =
  | {kind: 'faces'; faces: readonly string[]}
  | {kind: 'spark'; values: readonly number[]}
  | {kind: 'glyph'; glyph: IconComponent; moving?: boolean}

const FACE = 20
const OVERLAP = -7

export function PillMarkView({mark, isRTL = false}: {mark: PillMark; isRTL?: boolean}) {
  const {atoms} = useTheme()
  const {row, marginStart} = readingOf(isRTL)
  const color = atoms.text.color
  if (mark.kind === 'spark') return <Spark values={mark.values} color={color} isRTL={isRTL} />
  if (mark.kind === 'glyph') {
    return <MovingGlyph glyph={mark.glyph} moving={!!mark.moving} color={color} />
  }
  const faces = mark.faces.slice(0, 3)
  return (
    <View style={row}>
      {faces.map((face, at) => (
        <View
          key={`${at}:${face}`}
          style={[
            a.rounded_full,
            {borderWidth: 2, borderColor: atoms.bg_contrast_50.backgroundColor},
            {zIndex: faces.length - at},
            at > 0 && marginStart(OVERLAP),
          ]}
        >
          <UserAvatar type="user" avatar={face} size={FACE} />
        </View>
      ))}
    </View>
  )
}

interface GlyphProps {
  glyph: IconComponent
  moving: boolean
  color: string
  size?: number
}

/** A sign that sways while something is on its way. */
export function MovingGlyph({glyph: Glyph, moving, color, size = 18}: GlyphProps) {
  const x = useSharedValue(0)
  useEffect(() => {
    const there = withSequence(withTiming(2.5, {duration: 700}), withTiming(-1.5, {duration: 700}))
    x.set(moving ? withRepeat(there, -1, true) : withTiming(0, {duration: 200}))
  }, [x, moving])
  const swaying = useAnimatedStyle(() => ({transform: [{translateX: x.get()}]}))
  return (
    <Animated.View style={swaying}>
      <Glyph size={size} width={size} height={size} fill={color} style={{color}} />
    </Animated.View>
  )
}

interface SparkProps {
  values: readonly number[]
  color: string
  isRTL?: boolean
}

export function Spark({values, color, isRTL = false}: SparkProps) {
  const points = sparkPoints(values, isRTL)
  const newest = points.at(-1)
  return (
    <Svg width={34} height={16}>
      <Polyline
        points={points.map(point => point.join(',')).join(' ')}
        fill="none"
        stroke={color}
        strokeWidth={1.6}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
      {newest && <Circle cx={newest[0]} cy={newest[1]} r={2.2} fill={color} />}
    </Svg>
  )
}
