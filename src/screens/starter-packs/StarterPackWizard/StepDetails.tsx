/*
 * Draws the details step, with one field for the name and one for the description. Both are
 * controlled by the wizard's state: each change is dispatched and comes back through the props, so
 * nothing is kept here and the text outlives a change of step. The lengths are checked on every
 * render, and the result goes to the container, which turns its Next button off when a text is too
 * long.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {LimitedField} from '@/components/forms/LimitedField'
import {StarterPack as StarterPackIcon} from '@/components/icons/StarterPack'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {DESCRIPTION, NAME} from '@/lib/starter-packs/limits'
import {isTooLong} from '@/lib/strings/limits'
import {Container} from './Container'
import type {WizardProps} from './state'

/** What the pack is called and what it is for. Both can be left out. */
export function StepDetails({state, dispatch, defaultName}: WizardProps & {defaultName: string}) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  // The state may hold neither text yet, but the inputs and the length check need strings.
  const {name = '', description = ''} = state
  // Measured without the spaces around the text, so a name that just fits is not refused for a
  // space typed after it.
  const isInvalid = isTooLong(name.trim(), NAME) || isTooLong(description.trim(), DESCRIPTION)
  return (
    <Container state={state} dispatch={dispatch} isInvalid={isInvalid}>
      <View style={[a.align_center, a.gap_md, a.pb_3xl, a.pt_lg]}>
        <StarterPackIcon width={72} gradient="sky" />
        <Text accessibilityRole="header" style={[a.text_3xl, a.font_bold, a.text_center]}>
          {t`Introduce others to your people`}
        </Text>
        <Text style={[a.text_md, a.leading_snug, a.text_center, text_contrast_medium]}>
          {t`A starter pack holds people and feeds that you like. Whoever opens it can follow them all at once.`}
        </Text>
      </View>
      <View style={a.gap_xl}>
        <LimitedField
          testID="packNameInput"
          label={t`Name`}
          limit={NAME}
          value={name}
          placeholder={defaultName}
          onChangeText={name => dispatch({type: 'SetName', name})}
        />
        <LimitedField
          testID="packDescriptionInput"
          multiline
          label={t`Description`}
          limit={DESCRIPTION}
          value={description}
          onChangeText={description => dispatch({type: 'SetDescription', description})}
        />
      </View>
    </Container>
  )
}
