import {useLingui} from '@lingui/react'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'

interface Props {
  amount: number
  /** An ISO code. */
  currency: string
  size?: 'sm' | 'md'
}

export function Money({amount, currency, size = 'md'}: Props) {
  const {i18n} = useLingui()
  return (
    <Text style={[size === 'sm' ? a.text_sm : a.text_md, a.font_semi_bold, a.tabular]}>
      {i18n.number(amount, {style: 'currency', currency})}
    </Text>
  )
}
