import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {RowEnd} from '@/components/kit/RowEnd'
import {Money} from '@/components/studio-kit/Money'
import {Row} from '@/components/studio-kit/Row'
import {Text} from '@/components/Text/Text'
import {atoms as a, paletteWithAccent, useTheme} from '@/components/theme'
import {fmtNum} from '@/lib/numbers/short'
import type {AttributionContent} from '@/lib/studio/api/analytics-reports'
import {percentText} from '@/lib/studio/percent'
import {sourceLabel} from '../sources'
import {lastSegment} from './figures'

interface Props {
  content: AttributionContent
  /** Counted from 0. */
  rank: number
  currency: string
}

/** A post, a story, a show or a link with its place among those that sell. */
export function ContentRow({content, rank, currency}: Props) {
  const {t, i18n} = useLingui()
  const theme = useTheme()
  const {text_contrast_medium} = theme.atoms
  const {contentUri, contentType, revenue = 0, conversionRate} = content
  const {impressions = 0, clicks = 0, orders = 0} = content
  const [seen, clicked, ordered] = [impressions, clicks, orders].map(fmtNum)
  const facts = [
    t`${plural(impressions, {one: `${seen} view`, other: `${seen} views`})}`,
    t`${plural(clicks, {one: `${clicked} click`, other: `${clicked} clicks`})}`,
    t`${plural(orders, {one: `${ordered} order`, other: `${ordered} orders`})}`,
  ]
  const rate = conversionRate === undefined ? '' : percentText(i18n, conversionRate)
  return (
    <Row
      leading={<Rank rank={rank} />}
      trailing={
        <RowEnd>
          <Money amount={revenue} currency={currency} size="sm" />
          {!!rate && (
            <Text style={[a.text_xs, a.tabular, text_contrast_medium]}>{t`${rate} buy`}</Text>
          )}
        </RowEnd>
      }
    >
      <Text numberOfLines={1} style={[a.text_md, a.font_medium]}>
        {sourceLabel(contentType, t)}{' '}
        <Text style={[a.text_xs, a.font_normal, text_contrast_medium]}>
          {lastSegment(contentUri)}
        </Text>
      </Text>
      <Text numberOfLines={2} style={[a.text_sm, a.leading_snug, text_contrast_medium]}>
        {facts.join(' · ')}
      </Text>
    </Row>
  )
}

const BADGE = 28
const BEST = 3

function Rank({rank}: {rank: number}) {
  const {i18n} = useLingui()
  const theme = useTheme()
  const {accent_100, accent_700} = paletteWithAccent(theme)
  const {bg_contrast_100, text_contrast_medium} = theme.atoms
  const isBest = rank < BEST
  return (
    <View
      style={[
        a.align_center,
        a.justify_center,
        a.rounded_full,
        {width: BADGE, height: BADGE},
        isBest ? {backgroundColor: accent_100} : bg_contrast_100,
      ]}
    >
      <Text
        style={[
          a.text_sm,
          a.font_semi_bold,
          a.tabular,
          isBest ? {color: accent_700} : text_contrast_medium,
        ]}
      >
        {i18n.number(rank + 1)}
      </Text>
    </View>
  )
}
