import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import * as Toggle from '@/components/forms/Toggle'
import {RADIUS} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {isOffered, type PayWays} from '@/lib/orders/payment'
import type {PaymentMethod} from '@/lib/trade/api/types'

interface Props {
  ways: PayWays
  value: PaymentMethod | undefined
  onChange: (method: PaymentMethod) => void
  /** All of it is fetched: the cash changes hands at the shop. */
  isFetched?: boolean
}

/** How the buyer pays. Only what the shop takes is offered. */
export function PaymentChoice({ways, value, onChange, isFetched = false}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const all: {method: PaymentMethod; name: string; note: string}[] = [
    isFetched
      ? {method: 'cod', name: t`Cash`, note: t`You pay when you pick it up.`}
      : {method: 'cod', name: t`Cash on delivery`, note: t`You pay when it arrives.`},
    {method: 'stripe', name: t`Card`, note: t`You pay now, by card.`},
  ]
  const offered = all.filter(({method}) => isOffered(ways, method))
  if (!offered.length) return null
  return (
    <Toggle.Group
      type="radio"
      label={t`Payment`}
      values={value ? [value] : []}
      onChange={([method]) => onChange(method as PaymentMethod)}
    >
      <View style={a.gap_sm}>
        {offered.map(({method, name, note}) => (
          <Toggle.Item
            key={method}
            name={method}
            label={name}
            accessibilityHint={note}
            style={[a.gap_md, a.px_lg, a.py_md, atoms.bg_contrast_25, CARD]}
          >
            <Toggle.Radio />
            <View style={a.flex_1}>
              <Text style={[a.text_md, a.font_semi_bold, a.leading_snug]}>{name}</Text>
              <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>{note}</Text>
            </View>
          </Toggle.Item>
        ))}
      </View>
    </Toggle.Group>
  )
}

const CARD = {borderRadius: RADIUS.surface}
