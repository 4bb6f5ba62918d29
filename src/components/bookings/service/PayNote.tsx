import {useLingui} from '@lingui/react/macro'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  /** How the service or the stay is paid. */
  paymentMode: string | null | undefined
  /** Its guests come to it: nobody arrives for a call, nor at home. */
  isVisit?: boolean
}

/** One line on when the money is due. */
export function PayNote({paymentMode, isVisit = true}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const words =
    paymentMode === 'on_arrival'
      ? isVisit
        ? t`You pay when you arrive.`
        : t`You pay on the day.`
      : paymentMode === 'deposit'
        ? t`A deposit is due when you book.`
        : paymentMode && t`You need your card to book.`
  if (!words) return null
  return <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>{words}</Text>
}
