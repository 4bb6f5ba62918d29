/*
 * Renders the wizard's current step, then any problem, then the foot with its buttons. The answers
 * live in the wizard object from useWizard; the step components read from it and call its methods,
 * keeping no draft of their own. Exactly one step component matches at a time, and the foot's
 * buttons move between them. On the last step the same next button creates the project instead of
 * moving on.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Still} from '@/components/forms/Still'
import {useReading} from '@/components/kit/reading'
import {Field} from '@/components/studio-kit/Field'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {NAME_MAX} from '@/lib/business/limits'
import {KeyboardAwareScrollView} from '@/platform/keyboard/views'
import {useMyProjectQuery, useProjectQuery} from '@/state/business/queries/projects'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useScopedProjectId} from '@/state/studio/rooms/scope'
import {CapabilityToggle, TypeTile, WizardFoot} from './pieces'
import {CAPABILITIES, getsShop, PROJECT_TYPES} from './types'
import {LAST_STEP, type WizardState} from './useWizard'
import {useCapabilityWords, useTypeWords} from './words'

/** A new project in four steps, without leaving the workspace. */
export function WizardView({wizard}: {wizard: WizardState}) {
  const {row, textStart} = useReading()
  const {palette} = useTheme()
  const paddingBottom = useBottomBarOffset(24)
  // The hook decides when the user may go on; the view only passes that to the foot. On step 1 no
  // back handler is handed over, which removes the Back button.
  const {step, problem, isBusy, canGoOn, next, back} = wizard
  return (
    <KeyboardAwareScrollView
      testID="deskWizard"
      keyboardShouldPersistTaps="handled"
      bottomOffset={80}
      contentContainerStyle={[a.px_lg, a.pt_md, a.gap_xl, {paddingBottom}]}
    >
      <Still isOn={isBusy} style={[row, a.flex_wrap, {gap: 10}]}>
        {step === 1 && <Types wizard={wizard} />}
        {step === 2 && <Name wizard={wizard} />}
        {step === 3 && <Capabilities wizard={wizard} />}
        {step === LAST_STEP && <Summary wizard={wizard} />}
      </Still>
      {!!problem && (
        <Text
          accessibilityLiveRegion="polite"
          style={[a.text_sm, textStart, {color: palette.negative_600}]}
        >
          {problem}
        </Text>
      )}
      <WizardFoot
        isBusy={isBusy}
        canGoOn={canGoOn}
        isLast={step === LAST_STEP}
        onNext={next}
        onBack={step > 1 ? back : undefined}
      />
    </KeyboardAwareScrollView>
  )
}

interface StepProps {
  wizard: WizardState
}

function Types({wizard}: StepProps) {
  const {t} = useLingui()
  const words = useTypeWords()
  const scoped = useProjectQuery(useScopedProjectId()).data
  const {data: mine} = useMyProjectQuery()
  // The scoped project wins over the user's own. Until either has loaded this is false, so the
  // store tile starts out enabled and may be disabled once the data arrives.
  const hasStore = (scoped ?? mine)?.capabilities?.includes('commerce') ?? false
  return PROJECT_TYPES.map(({id, letter, color}) => {
    // Only the store type is held back by an existing shop; the other types stay open to choose.
    // The tile's description then gives the reason.
    const isDisabled = id === 'store' && hasStore
    return (
      <TypeTile
        key={id}
        testID={`projectType-${id}`}
        letter={letter}
        color={color}
        isDisabled={isDisabled}
        label={words[id].label}
        desc={isDisabled ? t`This project has a shop already` : words[id].desc}
        isChosen={wizard.type === id}
        onPress={() => wizard.choose(id)}
      />
    )
  })
}

/**
 * The field holds the text as typed, spaces included; trimming happens in the hook. The keyboard's
 * submit key calls the same next as the button, and that does nothing while the trimmed name is
 * empty.
 */
function Name({wizard}: StepProps) {
  const {t} = useLingui()
  return (
    <View style={a.w_full}>
      <Field
        testID="projectName"
        label={t`Name`}
        helper={t`People will see it. You can change it later.`}
        value={wizard.name}
        onChangeText={wizard.rename}
        maxLength={NAME_MAX}
        returnKeyType="next"
        onSubmitEditing={wizard.next}
        autoFocus
      />
    </View>
  )
}

/**
 * Shows the ticks that came with the chosen type, to be changed freely. Leaving them all off is
 * allowed, since going on from here depends only on the name.
 */
function Capabilities({wizard}: StepProps) {
  const words = useCapabilityWords()
  return CAPABILITIES.map(id => (
    <CapabilityToggle
      key={id}
      testID={`capability-${id}`}
      label={words[id]}
      isOn={wizard.capabilities.includes(id)}
      onPress={() => wizard.toggle(id)}
    />
  ))
}

function Summary({wizard}: StepProps) {
  const {t} = useLingui()
  const {textStart, inLine} = useReading()
  const {text_contrast_medium} = useTheme().atoms
  const types = useTypeWords()
  const words = useCapabilityWords()
  const {chosen, name, capabilities} = wizard
  // Narrows the type for the code below; step 1 can't be passed without a choice.
  if (!chosen) return null
  // Filters the fixed list rather than the ticked one, so the order doesn't depend on the order of
  // ticking: ["blog", "commerce"] still reads commerce first, then blog.
  const abilities = CAPABILITIES.filter(id => capabilities.includes(id)).map(id => words[id])
  return (
    <View style={[a.w_full, a.gap_xs]}>
      <Text emoji style={[a.text_2xl, a.font_bold, textStart]}>
        {name.trim()}
      </Text>
      <Text style={[a.text_md, textStart, text_contrast_medium]}>
        {inLine(types[chosen.id].label, ...abilities)}
      </Text>
      {getsShop(chosen, capabilities) && (
        <Text style={[a.text_md, a.pt_sm, textStart]}>
          {t`Its own shop opens with it. It stays empty until you put something in.`}
        </Text>
      )}
    </View>
  )
}
