import {useLingui} from '@lingui/react/macro'
import {Fragment, useContext} from 'react'
import {type DimensionValue, type TextStyle, View} from 'react-native'
import {InCard, useQuietGround} from '@/components/Button/context'
import {useReading} from '@/components/kit/reading'
import {RADIUS, SURFACE_ROW_PAD_Y} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useAlf, useTheme} from '@/components/theme'
import {NON_BREAKING_SPACE} from '@/lib/strings/text'
import {Row} from './Row'
import {StatGroup} from './StatGroup'

type Widths = readonly [DimensionValue, ...DimensionValue[]]

const WIDTHS = {
  title: ['62%', '46%', '71%', '54%'],
  subtitle: ['40%', '56%', '34%', '48%'],
  label: ['58%', '44%', '66%', '50%'],
  value: ['46%', '62%', '38%', '54%'],
  sub: ['52%', '40%', '60%', '46%'],
} as const satisfies Record<string, Widths>

const SHAPES = {
  face: {width: 44, height: 44, borderRadius: 22},
  thumb: {width: 40, height: 40, borderRadius: RADIUS.thumb},
  picture: {width: 56, height: 56, borderRadius: RADIUS.thumb},
}

interface LineProps {
  type: TextStyle & {fontSize: number}
  width: DimensionValue
}

/** A bar where a line of text will be, as high as that line whatever the user's text size. */
export function Line({type, width}: LineProps) {
  const {scaleMultiplier} = useAlf().fonts
  const tone = useQuietGround()
  const height = Math.round(type.fontSize * 0.8 * scaleMultiplier)
  return (
    <View style={{width}}>
      <Text numberOfLines={1} style={[type, {opacity: 0}]}>
        {NON_BREAKING_SPACE}
      </Text>
      <View style={[a.absolute, a.inset_0, a.justify_center]}>
        <View style={[a.rounded_full, {height}, tone]} />
      </View>
    </View>
  )
}

const upTo = (count: number) => [...Array(Math.max(1, count)).keys()]

interface RowsProps {
  rows?: number
  leading?: keyof typeof SHAPES
  subtitle?: boolean
}

function Rows({rows = 3, leading, subtitle = false}: RowsProps) {
  const {borderColor} = useTheme().atoms.border_contrast_low
  const isInCard = useContext(InCard)
  const tone = useQuietGround()
  return upTo(rows).map(i => (
    <Fragment key={i}>
      {isInCard && i > 0 && <View style={{height: 1, backgroundColor: borderColor}} />}
      <Row
        leading={leading && <View style={[SHAPES[leading], tone]} />}
        trailing={<Line type={a.text_md} width={36} />}
      >
        <Line type={a.text_md} width={WIDTHS.title[i % 4]} />
        {subtitle && <Line type={a.text_sm} width={WIDTHS.subtitle[i % 4]} />}
      </Row>
    </Fragment>
  ))
}

interface FiguresProps {
  stats: number
  size?: 'md' | 'lg'
  sub?: boolean
}

function Figures({stats, size = 'md', sub = false}: FiguresProps) {
  const reading = useReading()
  const paddingVertical = useContext(InCard) ? SURFACE_ROW_PAD_Y : 0
  return (
    <StatGroup>
      {upTo(stats).map(i => (
        <View key={i} style={[a.gap_2xs, a.px_md, reading.alignStart, {paddingVertical}]}>
          <Line type={a.text_xs} width={WIDTHS.label[i % 4]} />
          <Line type={size === 'lg' ? a.text_2xl : a.text_xl} width={WIDTHS.value[i % 4]} />
          {sub && <Line type={a.text_xs} width={WIDTHS.sub[i % 4]} />}
        </View>
      ))}
    </StatGroup>
  )
}

/** The shape of the rows or figures that are on their way. */
export function Loading({stats, ...rest}: RowsProps & Partial<FiguresProps>) {
  const {t} = useLingui()
  return (
    <View accessible role="progressbar" accessibilityLabel={t`Loading`} accessibilityHint="">
      {stats === undefined ? <Rows {...rest} /> : <Figures stats={stats} {...rest} />}
    </View>
  )
}
