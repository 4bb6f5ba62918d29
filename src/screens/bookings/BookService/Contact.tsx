import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Field} from '@/components/studio-kit/Field'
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
    <View style={a.gap_lg}>
      <Field
        testID="bookName"
        label={t`Name`}
        value={name}
        onChangeText={text => change({name: text})}
        error={errors.name && t(errors.name)}
        autoComplete="name"
        autoCapitalize="words"
        autoCorrect={false}
      />
      <Field
        testID="bookEmail"
        label={t`E-mail`}
        value={email}
        onChangeText={text => change({email: text})}
        error={errors.email && t(errors.email)}
        keyboardType="email-address"
        autoComplete="email"
      />
      <Field
        testID="bookPhone"
        label={t`Phone`}
        value={phone}
        onChangeText={text => change({phone: text})}
        error={errors.phone && t(errors.phone)}
        keyboardType="phone-pad"
        autoComplete="tel"
      />
    </View>
  )
}
