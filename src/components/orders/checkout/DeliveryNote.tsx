import {useLingui} from '@lingui/react/macro'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** Below the sum of one product that is sent: only the backend knows what its shop asks for that. */
export function DeliveryNote() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
      {t`Delivery is added, if the shop asks for it.`}
    </Text>
  )
}
