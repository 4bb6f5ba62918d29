import {useLingui} from '@lingui/react/macro'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  /** How the service or the stay is paid. */
  paymentMode: string | null | undefined
}

/** One line on when the money is due. */
export function PayNote({paymentMode}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const words =
    paymentMode === 'on_arrival'
      ? t`You pay when you arrive.`
      : paymentMode === 'deposit'
        ? t`A deposit is due when you book.`
        : paymentMode && t`You need your card to book.`
  if (!words) return null
  return <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>{words}</Text>
}
