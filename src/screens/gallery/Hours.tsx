/*
 * Draws the hours page in a framed box with a working form bar under it. The page gets a hub value
 * that stands on its own, while the bar takes its text, state and handlers from the shared home
 * bar offer. Typing and pressing go through that offer, not through props between page and bar.
 */
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {Field} from '@/components/studio-kit/Field'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {HoursPage} from '@/screens/bookings/Hours/page/HoursPage'
import {useHomeBarOffer} from '@/state/messages/inbox-island/bar-offer'
import {HubPageProvider} from '@/state/shell/hub/page'

const nothing = () => {}
/**
 * Kept outside the component, so that the provider gets the same object at each render.
 */
const ALONE = {depth: 0, isTop: true, back: nothing, push: nothing, setBackOverride: nothing}

/** A page of the hub, over the bar that its form needs. */
export function Hours() {
  const {atoms} = useTheme()
  return (
    <View style={[a.rounded_md, a.border, a.overflow_hidden, atoms.border_contrast_low]}>
      <View style={{height: 640}}>
        <HubPageProvider value={ALONE}>
          <HoursPage />
        </HubPageProvider>
      </View>
      <Bar />
    </View>
  )
}

function Bar() {
  const {atoms} = useTheme()
  const offer = useHomeBarOffer()
  // No offer, or one of another kind, draws nothing; past this check the type has the form's
  // fields.
  if (offer?.kind !== 'form') return null
  const {value, placeholder, label, action, hint, ready, busy, onChangeText, onPress} = offer
  return (
    <View style={[a.p_md, a.gap_sm, a.border_t, atoms.border_contrast_low]}>
      <Text style={[a.text_sm, atoms.text_contrast_medium]}>{hint}</Text>
      <Field
        label={label}
        placeholder={placeholder}
        value={value}
        onChangeText={onChangeText}
        maxLength={200}
      />
      <Button
        label={action}
        color="primary"
        size="large"
        disabled={!ready || busy}
        onPress={onPress}
      >
        <ButtonText>{action}</ButtonText>
      </Button>
    </View>
  )
}
