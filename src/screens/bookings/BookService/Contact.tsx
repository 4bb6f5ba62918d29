import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Field} from '@/components/orders/address-form/Field'
import {atoms as a} from '@/components/theme'
import type {Draft, Errors} from '@/lib/bookings/booking-draft'

export interface FieldsProps {
  draft: Draft
  errors: Errors
  change: (change: Partial<Draft>) => void
}

/** Who comes, and how to reach them. */
export function Contact({draft, errors, change}: FieldsProps) {
  const {t} = useLingui()
  const {name, email, phone} = draft
  return (
    <View style={a.gap_sm}>
      <Field
        testID="bookName"
        label={t`Name`}
        value={name}
        onChange={text => change({name: text})}
        error={errors.name && t(errors.name)}
        autoComplete="name"
        autoCapitalize="words"
        autoCorrect={false}
      />
      <Field
        testID="bookEmail"
        label={t`E-mail`}
        value={email}
        onChange={text => change({email: text})}
        error={errors.email && t(errors.email)}
        keyboardType="email-address"
        autoComplete="email"
        autoCapitalize="none"
        autoCorrect={false}
        isNumber
      />
      <Field
        testID="bookPhone"
        label={t`Phone`}
        value={phone}
        onChange={text => change({phone: text})}
        error={errors.phone && t(errors.phone)}
        keyboardType="phone-pad"
        autoComplete="tel"
        isNumber
      />
    </View>
  )
}
