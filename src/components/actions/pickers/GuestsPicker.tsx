import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {QuantityStepper} from '@/components/orders/checkout/QuantityStepper'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {MOST_PICKED_GUESTS} from '@/lib/stays/limits'
import {useHaptics} from '@/state/preferences/useHaptics'
import {StepSurface} from '../sentence/step'

interface Props {
  value: number
  onPick: (guests: number) => void
}

/** How many sleep there. */
export function GuestsPicker({value, onPick}: Props) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const line = [useReading().row, a.align_center, a.justify_between, a.gap_md]
  return (
    <StepSurface cardStyle={a.p_lg} pageStyle={{paddingHorizontal: 20, paddingVertical: 16}}>
      <View style={line}>
        <Text style={[a.text_lg, a.font_semi_bold]}>{t`Guests`}</Text>
        <QuantityStepper
          label={t`Guests`}
          value={value}
          most={MOST_PICKED_GUESTS}
          onChange={guests => {
            haptic('Light')
            onPick(guests)
          }}
        />
      </View>
    </StepSurface>
  )
}
