import {useEffect, useId, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {
  GestureDetector,
  usePanGesture,
  useSimultaneousGestures,
  useTapGesture,
} from 'react-native-gesture-handler'
import Animated, {type SharedValue, useAnimatedStyle, useSharedValue} from 'react-native-reanimated'
import Svg, {Circle, Defs, LinearGradient, Path, Stop} from 'react-native-svg'
import {scheduleOnRN} from 'react-native-worklets'
import {useReading} from '@/components/kit/reading'
import {useTheme} from '@/components/theme'
import {type Day, dayAt, nearestKnown, type Plot, plotOf} from './line'

interface Props {
  days: readonly Day[]
  ticks: readonly number[]
  height: number
  /** The day that is told above the chart. */
  at: number
  /** A finger has come to another day. */
  onDay: (day: number) => void
}

/** The line, and the mark that goes along it with a finger. A drag up or down scrolls the page. */
export function Field({days, ticks, height, at, onDay}: Props) {
  const {rtl, mirror} = useReading()
  const [width, setWidth] = useState(0)
  const plot = plotOf(days, ticks, {width, height})
  const known = nearestKnown(days)
  const count = days.length
  const day = useSharedValue(at)

  // Another period has other days. The finger itself is never led back by what it told.
  const span = `${days[0]?.date} ${count}`
  useEffect(() => day.set(at), [span])

  const touch = (x: number) => {
    'worklet'
    const now = known[dayAt(x, width, count, rtl)]!
    if (now === day.get()) return
    day.set(now)
    scheduleOnRN(onDay, now)
  }
  const pan = usePanGesture({
    // @ts-expect-error In a browser the page goes on scrolling; the library's types leave it out.
    touchAction: 'pan-y',
    // Sooner than a pager around it.
    activeOffsetX: [-4, 4],
    failOffsetY: [-10, 10],
    onActivate: ({x}) => {
      'worklet'
      touch(x)
    },
    onUpdate: ({x}) => {
      'worklet'
      touch(x)
    },
  })
  const tap = useTapGesture({
    // @ts-expect-error The same.
    touchAction: 'pan-y',
    onActivate: ({x}) => {
      'worklet'
      touch(x)
    },
  })
  return (
    <GestureDetector gesture={useSimultaneousGestures(pan, tap)}>
      {/* Not mirrored itself: phones would mirror the finger's place, too, and browsers not. */}
      <View onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)} style={{height}}>
        {width > 0 && (
          <View style={[{height}, mirror]}>
            <Drawn plot={plot} width={width} height={height} />
            <Mark places={plot.places} day={day} />
          </View>
        )}
      </View>
    </GestureDetector>
  )
}

function Drawn({plot, width, height}: {plot: Plot; width: number; height: number}) {
  const {primary_500: color, contrast_100} = useTheme().palette
  const shade = useId()
  return (
    <Svg width={width} height={height}>
      <Defs>
        <LinearGradient id={shade} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={color} stopOpacity={0.18} />
          <Stop offset="1" stopColor={color} stopOpacity={0} />
        </LinearGradient>
      </Defs>
      <Path d={plot.grid} stroke={contrast_100} strokeWidth={StyleSheet.hairlineWidth} />
      <Path d={plot.area} fill={`url(#${shade})`} />
      <Path
        d={plot.line}
        fill="none"
        stroke={color}
        strokeWidth={2}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
      {plot.dots.map(({x, y}) => (
        <Circle key={x} cx={x} cy={y} r={2.5} fill={color} />
      ))}
    </Svg>
  )
}

const DOT = 12

function Mark({places, day}: {places: Plot['places']; day: SharedValue<number>}) {
  const {atoms, palette} = useTheme()
  const last = places.length - 1
  // At the edge it would look like an axis.
  const across = useAnimatedStyle(() => ({
    opacity: day.get() < last ? 1 : 0,
    transform: [{translateX: places[day.get()]?.x ?? 0}],
  }))
  const dot = useAnimatedStyle(() => {
    // The days of another period are there a moment before the finger's place among them.
    const {x, y} = places[day.get()] ?? {x: -DOT, y: -DOT}
    return {transform: [{translateX: x - DOT / 2}, {translateY: y - DOT / 2}]}
  })
  return (
    <>
      <Animated.View style={[styles.mark, {backgroundColor: palette.contrast_300}, across]} />
      <Animated.View style={[styles.dot, atoms.bg, {borderColor: palette.primary_500}, dot]} />
    </>
  )
}

const styles = StyleSheet.create({
  mark: {position: 'absolute', top: 0, bottom: 0, left: 0, width: 1, pointerEvents: 'none'},
  dot: {
    position: 'absolute',
    top: 0,
    left: 0,
    pointerEvents: 'none',
    width: DOT,
    height: DOT,
    borderRadius: DOT / 2,
    borderWidth: 3,
  },
})
