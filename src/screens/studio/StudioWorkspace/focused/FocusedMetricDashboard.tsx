/*
 * Lays out the figures of a topic on a scrolling page: one large value, tiles for those around it
 * and a list of rows. The pieces are exported by themselves too, so a page of another make-up can
 * combine them, or use the sideways MetricLine in place of the grid. They hold no state and draw
 * what they are given, and an empty set of metrics or rows draws nothing. Values go through
 * isolated, which keeps their direction apart from the text around them.
 */
import {type ReactNode, useContext} from 'react'
import {ScrollView, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {
  ACCENT,
  accentText,
  CARD,
  COCKPIT_TYPE,
  surfaceColors,
} from '@/components/studio/cockpit/tokens'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {isolated} from '@/lib/strings/text'
import type {
  FocusedDashboardData,
  FocusedMetric,
  FocusedRow,
} from '@/state/studio/queries/focused/result'
import {EndRoom} from './room'

const {label: LABEL, metric: METRIC} = COCKPIT_TYPE

/** The figures of one topic: the one that it is about, those around it, and what it is made of. */
export const FocusedMetricDashboard = ({data}: {data: FocusedDashboardData}) => (
  <DashboardPage>
    <Hero {...data.hero} />
    <Metrics metrics={data.metrics} />
    <Breakdowns rows={data.breakdowns} />
  </DashboardPage>
)

/**
 * The last piece has to scroll clear of what covers the end of the screen: with an EndRoom of 110
 * the padding is 130. useContext is a hook even inside a style, so it must stay unconditional.
 */
export const DashboardPage = ({children}: {children: ReactNode}) => (
  <ScrollView
    showsVerticalScrollIndicator={false}
    contentContainerStyle={[styles.page, {paddingBottom: 20 + useContext(EndRoom)}]}
  >
    {children}
  </ScrollView>
)

/** A change that says nothing of itself is a good one. */
const useChangeInk = () => {
  const theme = useTheme()
  // Hero asks for an ink only when it has a changeColor, so a plain value keeps its usual colour.
  // Tile asks whenever there is a change, so one without a colour turns green.
  return (color?: string) => accentText(color === 'red' ? ACCENT.red : ACCENT.green, theme)
}

export function Hero({label, value, changeColor}: FocusedDashboardData['hero']) {
  const {atoms} = useTheme()
  const inkOf = useChangeInk()
  return (
    <View accessible style={styles.hero}>
      <Text
        emoji
        adjustsFontSizeToFit
        minimumFontScale={0.6}
        numberOfLines={2}
        style={[COCKPIT_TYPE.display, a.tabular, !!changeColor && {color: inkOf(changeColor)}]}
      >
        {isolated(value)}
      </Text>
      <Text style={[a.text_md, a.leading_snug, atoms.text_contrast_medium]}>{label}</Text>
    </View>
  )
}

/** Two beside one another, or three where there are more. */
const columnsOf = (count: number) => (count <= 2 ? 2 : 3)

export function Metrics({metrics}: {metrics: readonly FocusedMetric[]}) {
  const {row} = useReading()
  // An empty box would still be a child of the page and get its gap of 20; null takes no room.
  if (!metrics.length) return null
  // Two tiles get 48% each, and five get three columns of about 31.3%. The 2 taken off leaves room
  // for the gaps, as three full thirds with gaps between them would not fit on one line. flexGrow
  // then fills the line, so the last two of five share theirs.
  const flexBasis = `${100 / columnsOf(metrics.length) - 2}%` as const
  return (
    <View style={[row, a.flex_wrap, {gap: CARD.metricGap}]}>
      {metrics.map((metric, at) => (
        <Tile key={at} metric={metric} style={{flexGrow: 1, flexBasis}} />
      ))}
    </View>
  )
}

/** The same in one line that scrolls sideways, where other things are to be seen as well. */
export function MetricLine({metrics}: {metrics: readonly FocusedMetric[]}) {
  // It is mirrored as a whole, and each of its pieces back.
  const {mirror} = useReading()
  // The return comes after the hook, which has to run on every render, with metrics or without.
  if (!metrics.length) return null
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={mirror}
      contentContainerStyle={[a.px_lg, {gap: CARD.metricGap}]}
    >
      {metrics.map((metric, at) => (
        <Tile key={at} metric={metric} style={[mirror, styles.narrow]} />
      ))}
    </ScrollView>
  )
}

interface TileProps {
  metric: FocusedMetric
  /**
   * Put after the tile's own styles, so it wins over them: the share of a line in Metrics, the
   * mirroring and the width limits in MetricLine.
   */
  style: StyleProp<ViewStyle>
}

function Tile({metric: {label, value, change, changeColor}, style}: TileProps) {
  const {bgSecondary, textPrimary, textTertiary} = surfaceColors(useTheme())
  const inkOf = useChangeInk()
  return (
    <View accessible style={[styles.tile, {backgroundColor: bgSecondary}, style]}>
      <Text style={[LABEL, {color: textTertiary}]}>{label}</Text>
      <Text
        emoji
        adjustsFontSizeToFit
        minimumFontScale={0.7}
        numberOfLines={2}
        style={[METRIC, a.tabular, styles.below, {color: textPrimary}]}
      >
        {isolated(value)}
      </Text>
      {!!change && (
        <Text style={[a.tabular, styles.below, styles.change, {color: inkOf(changeColor)}]}>
          {change}
        </Text>
      )}
    </View>
  )
}

export function Breakdowns({rows}: {rows: readonly FocusedRow[]}) {
  const {row} = useReading()
  const {atoms} = useTheme()
  if (!rows.length) return null
  return (
    <Surface>
      {rows.map(({label, value}, at) => (
        <View key={at} accessible style={[row, a.align_center, a.gap_md, a.px_md, a.py_md]}>
          <Text emoji numberOfLines={2} style={[a.flex_1, a.text_md, a.leading_snug]}>
            {label}
          </Text>
          <Text style={[a.text_md, a.tabular, atoms.text_contrast_medium]}>{isolated(value)}</Text>
        </View>
      ))}
    </Surface>
  )
}

const styles = StyleSheet.create({
  page: {paddingHorizontal: 16, paddingTop: 8, gap: 20},
  hero: {gap: 2, paddingVertical: 8},
  tile: {
    padding: CARD.metricPad,
    borderRadius: CARD.metricR,
    borderCurve: 'continuous',
  },
  narrow: {minWidth: 92, maxWidth: 150},
  below: {marginTop: 2},
  change: {fontSize: LABEL.fontSize, fontWeight: '500'},
})
