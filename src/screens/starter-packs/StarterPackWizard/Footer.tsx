/*
 * Shows, below the people and feeds steps, what has been chosen so far and the button that leads
 * on. Going on from people dispatches Next to the wizard's state, while finishing is left to the
 * caller's onFinish. The summary beside the button first turns people or feeds into one common
 * shape, so the same code draws the faces and the count in both steps. Pressing it opens the edit
 * dialog, which gets the same wizard props.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {GeneratorView} from '@/atproto/lexicon/feed'
import {moderateFeedGenerator, moderateProfile} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {useDialogControl} from '@/components/Dialog'
import {FormError} from '@/components/forms/FormError'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {Foot} from '@/components/orders/checkout/Foot'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {WizardProps} from './state'
import {WizardEditListDialog} from './WizardEditListDialog'

interface Props extends WizardProps {
  moderationOpts: ModerationOpts
  target?: AnyProfileView
  fixed: GeneratorView
  error?: string
  onFinish: () => void
}

/** What is chosen so far, and the way on. */
export function Footer({error, onFinish, ...wizard}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const {state, dispatch} = wizard
  // The button is off while processing, and also as long as profiles is empty. That second rule
  // holds in the feeds step too, whatever feeds are chosen.
  const {currentStep, profiles, processing} = state
  // The details step has a Next button in its container, so a footer would give it a second one.
  // The hooks stand above this return because React needs them to run on every render.
  if (currentStep === 'Details') return null
  const isPeople = currentStep === 'Profiles'
  const label = isPeople ? t`Next` : t`Finish`
  return (
    <Foot>
      <FormError error={error} />
      <View style={[row, a.align_center, a.gap_md]}>
        <Chosen {...wizard} />
        <Button
          testID={isPeople ? 'wizardNextBtn' : 'wizardFinishBtn'}
          label={label}
          size="large"
          color="primary"
          disabled={processing || !profiles.length}
          onPress={isPeople ? () => dispatch({type: 'Next'}) : onFinish}
        >
          {processing && <ButtonIcon icon={Loader} position="left" />}
          <ButtonText>{label}</ButtonText>
        </Button>
      </View>
    </Foot>
  )
}

/**
 * The most faces that are drawn. The label still counts everything.
 */
const FACES = 3
/**
 * Side of a face in layout units. With 2 of padding around it a face takes 36, and each one after
 * the first is pulled back by 32 / 4 + 2 = 10, so three faces take 36 + 26 + 26 = 88.
 */
const SIZE = 32

/** The last that were chosen. A press shows them all. */
function Chosen(wizard: Omit<Props, 'error' | 'onFinish'>) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row, marginStart} = useReading()
  const control = useDialogControl()
  const {state, moderationOpts, target, fixed} = wizard
  const {currentStep, profiles, feeds} = state
  const isPeople = currentStep === 'Profiles'
  // Only the people step can be without a choice, because the list of feeds starts with the fixed
  // one. The prompt also appears when there is a target but profiles is empty.
  if (isPeople && !profiles.length) {
    return (
      <Text style={[a.flex_1, a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
        {t`Choose somebody to continue.`}
      </Text>
    )
  }
  // The target or the fixed feed goes first, and the faces are cut from the end, so it is the
  // first to drop out of sight. With the fixed feed and four others, the label says 5 feeds and
  // the faces are those of the last three.
  const shown = isPeople
    ? [...(target ? [target] : []), ...profiles].map(person => ({
        key: person.did,
        type: 'user' as const,
        avatar: person.avatar,
        name: person.displayName || person.handle,
        moderation: moderateProfile(person, moderationOpts).ui('avatar'),
      }))
    : [fixed, ...feeds].map(feed => ({
        key: feed.uri,
        type: 'algo' as const,
        avatar: feed.avatar,
        name: feed.displayName,
        moderation: moderateFeedGenerator(feed, moderationOpts).ui('avatar'),
      }))
  // Includes the target or the fixed feed: one feed chosen besides the fixed one reads as 2 feeds.
  const count = shown.length
  const label = isPeople
    ? t`${plural(count, {one: '# person', other: '# people'})}`
    : t`${plural(count, {one: '# feed', other: '# feeds'})}`
  return (
    <>
      <Pressable
        testID="wizardChosen"
        accessibilityRole="button"
        accessibilityLabel={label}
        accessibilityHint={t`Shows them all`}
        hitSlop={8}
        onPress={control.open}
        style={({pressed}) => [row, a.flex_1, a.align_center, a.gap_sm, pressed && {opacity: 0.6}]}
      >
        <View style={row}>
          {shown.slice(-FACES).map(({key, ...face}, at) => (
            <View
              key={key}
              style={[
                atoms.bg,
                {padding: 2, borderRadius: face.type === 'user' ? SIZE : 8},
                at > 0 && marginStart(-SIZE / 4 - 2),
              ]}
            >
              <UserAvatar size={SIZE} {...face} />
            </View>
          ))}
        </View>
        <Text numberOfLines={1} style={[a.flex_shrink, a.text_sm, a.font_semi_bold, a.tabular]}>
          {label}
        </Text>
      </Pressable>
      <WizardEditListDialog control={control} {...wizard} />
    </>
  )
}
