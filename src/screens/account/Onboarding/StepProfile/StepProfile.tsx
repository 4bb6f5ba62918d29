/*
 * Lets a newcomer choose a name and a picture, keeps both as a local draft, and writes them to the
 * shared onboarding state in one action when the step is left. The draft starts from what that
 * state recorded, so a return to the step shows the earlier answers. Choosing a picture and going
 * on pass through one common runner. With no picture chosen, the canvas drawn off screen is
 * captured at the moment of leaving; the games app has no such canvas and records an empty address
 * instead.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {useRef, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {createOnce} from '@/base/once'
import {useSheetWrapper} from '@/components/BottomSheet/useSheetWrapper'
import {SendButton} from '@/components/forms/buttons'
import {FormError} from '@/components/forms/FormError'
import {FormField} from '@/components/forms/FormField'
import {Camera_Filled_Stroke2_Corner0_Rounded as Camera} from '@/components/icons/Camera'
import {Person_Stroke2_Corner0_Rounded as Person} from '@/components/icons/Person'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {ACCENT_RAMP, atoms as a, useTheme} from '@/components/theme'
import {IS_GAMES_APP} from '@/env'
import {LONGEST_NAME} from '@/lib/account/limits'
import {pickAvatar} from '@/lib/media/pick-avatar'
import {logger} from '@/logger'
import {useAnalytics} from '@/state/analytics/analytics'
import {
  OnboardingControls,
  OnboardingDescriptionText,
  OnboardingTitleText,
  StepContent,
} from '../Layout'
import {useOnboardingInternalState} from '../state'
import {PlaceholderCanvas, type PlaceholderCanvasRef, PlaceholderFace} from './PlaceholderCanvas'

/**
 * The chosen picture and the placeholder share this size, so nothing moves when one replaces the
 * other. The placeholder's circle gets a radius of 112 / 2 = 56 from it.
 */
const AVATAR = 112

/** How others will see the account: a name and a picture, both optional. */
export function StepProfile() {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {metric} = useAnalytics()
  const wrapSheet = useSheetWrapper()
  const {state, dispatch} = useOnboardingInternalState()
  const recorded = state.profileStepResults
  // Read at the first render and not followed afterwards: from here on the draft lives in these
  // two values until goOn dispatches them.
  const [displayName, setDisplayName] = useState(recorded.displayName)
  const [image, setImage] = useState(recorded.image)
  const [error, setError] = useState('')
  // A large photo takes a moment: going on meanwhile would lose it.
  const [isChoosing, setIsChoosing] = useState(false)
  // Stays null in the games app, where the canvas is not rendered.
  const canvas = useRef<PlaceholderCanvasRef>(null)

  // An unsupported file gives an error, and an empty result leaves the present picture as it was.
  const changeAvatar = async () => {
    setError('')
    setIsChoosing(true)
    try {
      const picked = await wrapSheet(
        pickAvatar({
          wholeWhenUncropped: true,
          failure: 'Failed to crop avatar in onboarding',
        }),
      )
      if (picked === 'unsupported') return setError(t`Please choose a photo in JPEG or PNG.`)
      if (!picked) return
      // Loads the picture before the avatar has to show it. A failed prefetch turns into false and
      // is ignored; without this catch it would reach the outer one and the photo would be
      // refused.
      await Image.prefetch(picked.path).catch(() => false)
      setImage(picked)
    } catch (failure) {
      logger.warn('onboarding: no avatar', {safeMessage: String(failure)})
      setError(t`This photo can’t be used. Please try another one.`)
    } finally {
      // Runs after the early returns above too, so a closed picker or a refused file does not
      // leave the button busy.
      setIsChoosing(false)
    }
  }

  const goOn = async () => {
    // A function and not a value, so that the capture starts only when there is no chosen picture
    // to use.
    const placeholder = () => (IS_GAMES_APP ? undefined : canvas.current?.capture())
    // A chosen photo gives its own path, no photo gives the captured file, and a capture without a
    // result gives an empty string.
    const imageUri = image?.path ?? (await placeholder()) ?? ''
    dispatch({
      type: 'setProfileStepResults',
      displayName: displayName.trim(),
      image,
      imageUri,
      imageMime: image?.mime ?? 'image/jpeg',
      isCreatedAvatar: !image,
      creatorState: undefined,
    })
    // The reducer ignores this move if another step is active by now, which can happen while the
    // capture is awaited. The results above are recorded whichever step is active.
    dispatch({type: 'next'})
    metric('onboarding:profile:nextPressed', {})
  }
  // Made once and kept across renders, because a runner made anew each time would know nothing of
  // a call begun through the one before.
  const [once] = useState(() => createOnce((act: () => Promise<void>) => act()))
  const submit = () => void once(goOn)

  return (
    <>
      <StepContent>
        <OnboardingTitleText>{t`What should people call you?`}</OnboardingTitleText>
        <OnboardingDescriptionText>{t`Your name and your picture are what others see first.`}</OnboardingDescriptionText>
        <Pressable
          testID="onboardingAvatar"
          accessibilityRole="button"
          accessibilityLabel={image ? t`Change your picture` : t`Add a photo`}
          onPress={() => void once(changeAvatar)}
          style={({pressed}) => [a.self_center, a.my_sm, pressed && {opacity: 0.7}]}
        >
          {image || IS_GAMES_APP ? (
            <UserAvatar size={AVATAR} avatar={image?.path} name={displayName.trim() || undefined} />
          ) : (
            <PlaceholderFace size={AVATAR} />
          )}
          <View
            style={[
              styles.badge,
              {backgroundColor: ACCENT_RAMP.primary_600},
              {borderColor: atoms.bg.backgroundColor},
            ]}
          >
            <Camera size="md" fill={palette.white} />
          </View>
        </Pressable>
        <FormField
          testID="displayNameInput"
          icon={Person}
          label={t`Your name`}
          defaultValue={displayName}
          onChangeText={setDisplayName}
          maxLength={LONGEST_NAME}
          autoFocus={!displayName}
          autoCapitalize="words"
          autoComplete="name"
          textContentType="name"
          returnKeyType="next"
          submitBehavior="submit"
          onSubmitEditing={submit}
        />
      </StepContent>
      {!IS_GAMES_APP && <PlaceholderCanvas ref={canvas} />}
      <OnboardingControls.Portal>
        <FormError error={error} />
        <SendButton testID="onboardingNext" label={t`Next`} isBusy={isChoosing} onPress={submit} />
      </OnboardingControls.Portal>
    </>
  )
}

/**
 * The badge reaches 4 points past the picture's corner, and its border takes the screen's
 * background colour, so that it looks cut out of the picture.
 */
const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    right: -4,
    bottom: -4,
    padding: 8,
    borderRadius: 99,
    borderWidth: 3,
  },
})
