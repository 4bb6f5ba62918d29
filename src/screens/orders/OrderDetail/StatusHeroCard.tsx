import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {orderRole} from '@/components/orders/role'
import {Text} from '@/components/Text/Text'
import {atoms as a, tint, useStatusColors, useTheme} from '@/components/theme'
import {flowOf} from '@/lib/orders/next-step'
import {LONG_DATE} from '@/lib/strings/dates'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useNoticed} from '@/state/shell/noticed'

interface Props {
  order: CommerceOrder
  labels: Readonly<Record<string, string | undefined>>
  /** What that means, in a sentence. */
  note?: string
}

/** How an order stands, on the road that it takes. */
export function StatusHeroCard({order, labels, note}: Props) {
  const {i18n, t} = useLingui()
  const {atoms} = useTheme()
  const {textStart} = useReading()
  const colors = useStatusColors()
  const {status, createdAt} = order
  const color = colors[orderRole(status)]
  const date = i18n.date(createdAt, LONG_DATE)
  const label = labels[status] ?? status
  return (
    <View testID="orderStatus" style={a.gap_lg}>
      <View style={a.gap_2xs}>
        <Text
          accessibilityRole="header"
          ref={useNoticed(label)}
          style={[a.text_2xl, a.font_bold, a.leading_snug, textStart, {color}]}
        >
          {label}
        </Text>
        <Text style={[a.text_sm, a.leading_snug, textStart, atoms.text_contrast_medium]}>
          {/* It has its word: below "Sent" it would read as the day of sending. */}
          {[t`Ordered on ${date}`, note].filter(Boolean).join(' · ')}
        </Text>
      </View>
      <ProgressBar order={order} labels={labels} color={color} />
    </View>
  )
}

const BAR = {height: 4, borderRadius: 2}
/** Five steps stand side by side on the narrowest phone. What it says stands in full above. */
const SMALL = {fontSize: 8, lineHeight: 12}

function ProgressBar({order, labels, color}: Omit<Props, 'note'> & {color: string}) {
  const {atoms, palette} = useTheme()
  const {row, listed} = useReading()
  const flow = flowOf(order)
  const current = flow.indexOf(order.status)
  return (
    <View
      accessible
      role="img"
      accessibilityLabel={listed(flow.map(step => labels[step]))}
      style={[row, a.gap_xs, a.align_start]}
    >
      {flow.map((step, index) => {
        const isReached = index <= current
        const weight = index === current ? '700' : isReached ? '600' : '400'
        const later = tint(palette.contrast_500, '25')
        return (
          <View key={step} style={[a.flex_1, a.gap_xs]}>
            <View style={[BAR, {backgroundColor: isReached ? color : later}]} />
            <Text
              numberOfLines={2}
              maxFontSizeMultiplier={1.3}
              style={[
                a.text_center,
                SMALL,
                {fontWeight: weight, color: isReached ? color : atoms.text_contrast_medium.color},
              ]}
            >
              {labels[step]}
            </Text>
          </View>
        )
      })}
    </View>
  )
}
