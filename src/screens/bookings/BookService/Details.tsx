import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {InfoRow} from '@/components/bookings/service/InfoRow'
import {PinLocation_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/PinLocation'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {Field} from '@/components/studio-kit/Field'
import {atoms as a, useTheme} from '@/components/theme'
import type {FieldsProps} from './Contact'
import {useMyPlace} from './useMyPlace'

/** Where the seller comes to. */
export function Place({draft, errors, change}: FieldsProps) {
  const {t} = useLingui()
  const {selfStart, row} = useReading()
  const {atoms} = useTheme()
  const {address, at} = draft
  const {isAllowed, isLocating, fillFromMyLocation} = useMyPlace(address, change)
  return (
    <View style={a.gap_sm}>
      <Field
        testID="bookAddress"
        label={t`Address`}
        value={address}
        isNamedAbove
        onChangeText={text => change({address: text})}
        error={errors.address && t(errors.address)}
        autoComplete="street-address"
      />
      {at && (
        <View style={[row, a.align_center, a.gap_sm]}>
          <View style={a.flex_1}>
            <InfoRow
              icon={<Pin width={16} fill={atoms.text_contrast_medium.color} />}
              label={t`A pin of where you are will be sent, too`}
            />
          </View>
          <Pressable
            role="button"
            accessibilityLabel={t`Remove the pin`}
            hitSlop={14}
            onPress={() => change({at: undefined})}
            style={({pressed}) => pressed && {opacity: 0.5}}
          >
            <Cross size="sm" fill={atoms.text_contrast_medium.color} />
          </Pressable>
        </View>
      )}
      {isAllowed && (
        <Button
          label={t`Use my location`}
          color="secondary"
          size="small"
          style={selfStart}
          disabled={isLocating}
          onPress={fillFromMyLocation}
        >
          <ButtonIcon icon={isLocating ? Loader : Pin} />
          <ButtonText>{t`Use my location`}</ButtonText>
        </Button>
      )}
    </View>
  )
}

/** The car that is brought. */
export function Vehicle({draft: {vehicle}, change}: FieldsProps) {
  const {t} = useLingui()
  const set = (part: Partial<typeof vehicle>) => change({vehicle: {...vehicle, ...part}})
  return (
    <View style={a.gap_lg}>
      <Field label={t`Make`} value={vehicle.make} onChangeText={make => set({make})} />
      <Field label={t`Model`} value={vehicle.model} onChangeText={model => set({model})} />
      <Field
        label={t`Number plate`}
        value={vehicle.plate}
        onChangeText={plate => set({plate})}
        autoCapitalize="characters"
        autoCorrect={false}
      />
    </View>
  )
}
