import {View} from 'react-native'
import Svg, {Defs, LinearGradient, Path, Stop} from 'react-native-svg'
import {useReading} from '@/components/kit/reading'
import {useTheme} from '@/components/theme'
import {sparkPoints} from './spark-line'

/** A small line over a filled area, without axes: the figure beside it says what it counts. */
export function SparklineChart({
  values,
  width,
  height,
  cumulative = false,
  strokeWidth = 1.5,
  fillOpacity = 0.15,
  gradientId,
}: {
  values: readonly number[]
  width: number
  height: number
  /** Draws the running total. */
  cumulative?: boolean
  strokeWidth?: number
  fillOpacity?: number
  /** Must be the only one of its name on the screen. */
  gradientId: string
}) {
  const color = useTheme().palette.primary_500
  const reading = useReading()
  const points = sparkPoints({values, width, height, strokeWidth, cumulative})
  if (!points.length || width <= 0) return null
  const line = `M${points.join('L')}`
  return (
    <View
      accessibilityElementsHidden
      importantForAccessibility="no-hide-descendants"
      style={reading.mirror}
    >
      <Svg width={width} height={height}>
        <Defs>
          <LinearGradient id={gradientId} x1="0" y1="0" x2="0" y2="1">
            <Stop offset="0" stopColor={color} stopOpacity={fillOpacity} />
            <Stop offset="1" stopColor={color} stopOpacity={0} />
          </LinearGradient>
        </Defs>
        <Path d={`${line}L${width},${height}L0,${height}Z`} fill={`url(#${gradientId})`} />
        <Path
          d={line}
          fill="none"
          stroke={color}
          strokeWidth={strokeWidth}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      </Svg>
    </View>
  )
}
