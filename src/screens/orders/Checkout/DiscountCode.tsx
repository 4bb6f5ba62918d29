import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {Field} from '@/components/studio-kit/Field'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useStatusColors} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import type {CheckoutForm} from './form'

/** A code of the shop that takes something off. It is asked about before the order. */
export function DiscountCode({discount}: {discount: CheckoutForm['discount']}) {
  const {t} = useLingui()
  const {row} = useReading()
  const {success} = useStatusColors()
  const {isBusy, once} = useOnce()
  const {code, setCode, check, apply} = discount
  const {valid, message, amount, currency} = check ?? {}
  const press = () => once(() => apply().catch(error => Toast.showError(error)))
  const saving = writePrice(amount ?? 0, currency)
  const canApply = !!code.trim() && !check && !isBusy
  return (
    <View style={a.gap_xs}>
      <View style={[row, a.gap_sm]}>
        <View style={a.flex_1}>
          <Field
            testID="discountCode"
            label={t`Discount code (optional)`}
            value={code}
            onChangeText={setCode}
            isNamedAbove
            autoCapitalize="characters"
            autoCorrect={false}
            returnKeyType="done"
            onSubmitEditing={() => canApply && press()}
            error={valid === false ? message || t`This code can’t be used here.` : undefined}
          />
        </View>
        <View style={[a.justify_center, {height: 46}]}>
          <Button
            label={t`Apply`}
            color="secondary"
            size="small"
            disabled={!canApply}
            onPress={press}
          >
            <ButtonText>{t`Apply`}</ButtonText>
          </Button>
        </View>
      </View>
      {valid && (
        <Text accessibilityLiveRegion="polite" style={[a.text_sm, a.font_medium, {color: success}]}>
          {amount ? t`It takes ${saving} off.` : t`The code has been applied.`}
        </Text>
      )}
    </View>
  )
}
