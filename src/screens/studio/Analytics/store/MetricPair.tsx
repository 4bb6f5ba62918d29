/*
 * Puts figures side by side and, if at least one trend can be drawn, small line charts below them.
 * The figures come as children and the trends as a list, so both must have the same order and
 * number for each chart to stand under its figure. The charts need a width in numbers, so their
 * row is laid out empty first and filled once it has been measured.
 */
import {type ReactNode, useState} from 'react'
import {View} from 'react-native'
import {useRow} from '@/components/kit/row'
import {SparklineChart} from '@/components/studio-kit/SparklineChart'
import {StatGroup} from '@/components/studio-kit/StatGroup'
import {atoms as a} from '@/components/theme'

export interface MetricTrend {
  /**
   * Must differ between trends: it is the React key and also names the chart's gradient.
   */
  key: string
  values: readonly number[]
  /** Draws the running total. */
  cumulative: boolean
}

interface Props {
  children: ReactNode
  trends: readonly MetricTrend[]
}

const GAP = a.gap_md.gap

/** A line says something from two days on, one of which was not empty. */
const canDraw = ({values}: MetricTrend) => values.length > 1 && values.some(value => value !== 0)

/** Figures side by side, and below each how it came to be. */
export function MetricPair({children, trends}: Props) {
  const row = useRow()
  const [width, setWidth] = useState(0)
  // The gaps are taken off and the rest is shared evenly: 3 trends in 324 with gaps of 12 get (324
  // − 24) / 3 = 100 each. A trend that can't be drawn keeps its empty cell, so the others stay in
  // place.
  const cell = (width - GAP * (trends.length - 1)) / trends.length
  return (
    <View>
      <StatGroup>{children}</StatGroup>
      {trends.some(canDraw) && (
        <View style={[a.px_md, a.pb_md]}>
          <View
            onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}
            style={[row, {gap: GAP, minHeight: 40}]}
          >
            {width > 0 &&
              trends.map(trend => (
                <View key={trend.key} style={{width: cell}}>
                  {canDraw(trend) && (
                    <SparklineChart
                      values={trend.values}
                      cumulative={trend.cumulative}
                      width={cell}
                      height={40}
                      strokeWidth={1.5}
                      fillOpacity={0.15}
                      gradientId={`mc-${trend.key}`}
                    />
                  )}
                </View>
              ))}
          </View>
        </View>
      )}
    </View>
  )
}
