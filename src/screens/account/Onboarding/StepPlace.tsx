import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {Pressable, type TextInputInstance, View} from 'react-native'
import {createOnce} from '@/base/once'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {SendButton} from '@/components/forms/buttons'
import {FormError} from '@/components/forms/FormError'
import {FormField} from '@/components/forms/FormField'
import {CircleCheck_Stroke2_Corner0_Rounded as CircleCheck} from '@/components/icons/CircleCheck'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Search} from '@/components/icons/MagnifyingGlass'
import {PinLocation_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/PinLocation'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import type {PlaceHit} from '@/lib/places/geocode'
import {LOCATION_ASK_OFF} from '@/lib/places/location-ask'
import {
  OnboardingControls,
  OnboardingDescriptionText,
  OnboardingTitleText,
  StepContent,
} from './Layout'
import {SkipButton} from './SkipButton'
import {useOnboardingInternalState} from './state'
import {usePlaceStep} from './usePlaceStep'

/** The town whose shops, tables and stays the new user will see. */
export function StepPlace() {
  const {t} = useLingui()
  const {state, dispatch} = useOnboardingInternalState()
  const field = useRef<TextInputInstance>(null)
  const {disabled, isBusy, error, text, type, suggestions, ...does} = usePlaceStep(field)
  const {place, locate, placeTyped} = does
  const {city} = state.placeStepResults
  const [once] = useState(() => createOnce((act: () => Promise<unknown>) => act()))

  const goOn = () =>
    void once(async () => {
      if (await placeTyped()) dispatch({type: 'next'})
    })

  return (
    <>
      <SkipButton />
      <StepContent>
        <OnboardingTitleText>{t`Where are you?`}</OnboardingTitleText>
        <OnboardingDescriptionText>{t`So that we can show you what is nearby: places to eat, to stay, to shop.`}</OnboardingDescriptionText>
        <View style={a.gap_sm}>
          <FormField
            testID="placeInput"
            icon={Search}
            inputRef={field}
            label={t`Your town`}
            value={text}
            onChangeText={type}
            editable={!disabled}
            autoFocus={!city}
            autoCapitalize="words"
            autoComplete="address-line2"
            returnKeyType="next"
            submitBehavior="submit"
            onSubmitEditing={goOn}
          />
          {suggestions.map(hit => (
            <Suggestion key={hit.id} hit={hit} onPress={() => void once(() => place(hit))} />
          ))}
          {!text && city && <Chosen city={city} />}
        </View>
        {!text && !LOCATION_ASK_OFF && (
          <Button
            testID="locate"
            label={t`Use my location`}
            size="small"
            color="secondary"
            disabled={disabled}
            onPress={() => void once(locate)}
            style={a.self_center}
          >
            <ButtonIcon icon={Pin} />
            <ButtonText>{t`Use my location`}</ButtonText>
          </Button>
        )}
      </StepContent>
      <OnboardingControls.Portal>
        <FormError error={error} />
        <SendButton testID="onboardingNext" label={t`Next`} isBusy={isBusy} onPress={goOn} />
      </OnboardingControls.Portal>
    </>
  )
}

function Suggestion({hit, onPress}: {hit: PlaceHit; onPress: () => void}) {
  const {atoms} = useTheme()
  const reading = useReading()
  const side = reading.textStart
  return (
    <Pressable
      testID={`place-${hit.id}`}
      accessibilityRole="button"
      accessibilityLabel={reading.listed([hit.name, hit.sub])}
      onPress={onPress}
      style={({pressed}) => [
        reading.row,
        a.align_center,
        a.gap_md,
        a.px_md,
        a.py_sm,
        a.rounded_md,
        pressed && atoms.bg_contrast_50,
      ]}
    >
      <Pin size="md" fill={atoms.text_contrast_medium.color} />
      <View style={a.flex_1}>
        <Text style={[a.text_md, a.font_semi_bold, side]}>{hit.name}</Text>
        {!!hit.sub && (
          <Text numberOfLines={1} style={[a.text_sm, atoms.text_contrast_medium, side]}>
            {hit.sub}
          </Text>
        )}
      </View>
    </Pressable>
  )
}

function Chosen({city}: {city: string}) {
  const {success} = useStatusColors()
  const reading = useReading()
  return (
    <View
      accessibilityLiveRegion="polite"
      style={[reading.row, a.align_center, a.gap_md, a.px_md, a.py_sm]}
    >
      <CircleCheck size="md" fill={success} />
      <Text style={[a.flex_1, a.text_md, a.font_semi_bold, reading.textStart]}>{city}</Text>
    </View>
  )
}
