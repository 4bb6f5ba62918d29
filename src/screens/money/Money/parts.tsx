import type {ReactNode} from 'react'
import {useWindowDimensions, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useNamed} from '@/components/kit/named'
import {readingOf, useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {MoneyNoteText} from '@/components/money/money-shell/MoneyShell'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTextScale, useTheme} from '@/components/theme'

interface FigureProps {
  testID: string
  label: string
  value: string
  isRTL: boolean
}

/** One sum in a tile of its own. */
export function Figure({testID, label, value, isRTL}: FigureProps) {
  const named = useNamed()
  const {atoms} = useTheme()
  const {textStart} = readingOf(isRTL)
  return (
    <View
      accessible
      accessibilityRole="summary"
      accessibilityLabel={named(label, value)}
      accessibilityHint=""
      testID={testID}
      style={[
        a.flex_1,
        a.px_md,
        a.py_md,
        a.gap_2xs,
        a.curve_continuous,
        atoms.bg_contrast_25,
        {borderRadius: RADIUS.surface},
      ]}
    >
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.6}
        style={[a.text_xl, a.font_bold, a.tabular, textStart]}
      >
        {value}
      </Text>
      <Text
        numberOfLines={2}
        style={[a.text_sm, a.leading_snug, textStart, atoms.text_contrast_medium]}
      >
        {label}
      </Text>
    </View>
  )
}

const GAP = 8
/** Room that a row of figures doesn't have: the page's sides, and those within each tile. */
const PAGE_SIDES = 32
const TILE_SIDES = 24
/** Of a figure's text, in parts of its size. */
const DIGIT_WIDTH = 0.68

/** How many tiles with such texts have room beside one another. */
function columnsFor(values: string[], width: number, textSize: number): number {
  const longest = Math.max(...values.map(value => value.length)) * DIGIT_WIDTH * textSize
  const room = (columns: number) => (width - PAGE_SIDES - GAP * (columns - 1)) / columns
  let columns = values.length
  while (columns > 1 && room(columns) - TILE_SIDES < longest) columns--
  return columns
}

/** The three sums of a currency: side by side, or the first above the others, or one below the other. */
export function Figures({figures}: {figures: Omit<FigureProps, 'isRTL'>[]}) {
  const {width} = useWindowDimensions()
  const {row, rtl} = useReading()
  const size = a.text_xl.fontSize * useTextScale()
  const columns = columnsFor(
    figures.map(({value}) => value),
    width,
    size,
  )
  const odd = figures.length % columns
  const rows = odd ? [figures.slice(0, odd)] : []
  for (let at = odd; at < figures.length; at += columns) rows.push(figures.slice(at, at + columns))
  return (
    <View style={{gap: GAP}}>
      {rows.map(some => (
        <View key={some[0].testID} style={[row, {gap: GAP}]}>
          {some.map(figure => (
            <Figure key={figure.testID} {...figure} isRTL={rtl} />
          ))}
        </View>
      ))}
    </View>
  )
}

interface NextStepProps {
  testID: string
  title: string
  body: string
  action: string
  onPress: () => void
}

/** The one thing to do next. */
export function NextStep({testID, title, body, action, onPress}: NextStepProps) {
  const {atoms} = useTheme()
  const {alignStart} = useReading()
  return (
    <View testID={testID} style={[a.px_xs, a.gap_md, alignStart]}>
      <View style={[a.w_full, a.gap_2xs]}>
        <Text style={[a.text_md, a.font_semi_bold]}>{title}</Text>
        <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>{body}</Text>
      </View>
      <Button
        testID={`${testID}-action`}
        label={action}
        color="secondary"
        size="small"
        onPress={() => onPress()}
      >
        <ButtonText>{action}</ButtonText>
      </Button>
    </View>
  )
}

/** A line of explanation, in line with the headings. */
export const Note = ({children}: {children: ReactNode}) => (
  <View style={a.px_xs}>
    <MoneyNoteText>{children}</MoneyNoteText>
  </View>
)

/** A heading with what stands under it. */
export function Part({title, children}: {title: string; children: ReactNode}) {
  return (
    <View style={a.gap_sm}>
      <Text accessibilityRole="header" style={[a.text_lg, a.font_semi_bold, a.px_xs]}>
        {title}
      </Text>
      {children}
    </View>
  )
}
