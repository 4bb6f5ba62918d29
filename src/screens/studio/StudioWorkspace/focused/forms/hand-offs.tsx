/*
 * Offers a sentence and a button for work that is done on another page. The two exported forms
 * supply the words and the target, and HandOff draws them; nothing is sent from here. A press
 * first calls onClose, if there is one, and then navigates.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/**
 * Has to stay a six-digit hex colour: the pressed state appends CC, which makes #534AB7CC, the
 * same colour at 80 percent opacity.
 */
const FILL = '#534AB7'

interface HandOffProps {
  note: string
  label: string
  onPress: () => void
}

/** Some work needs a page of its own. */
function HandOff({note, label, onPress}: HandOffProps) {
  const {text_contrast_medium} = useTheme().atoms
  return (
    <View style={a.gap_sm}>
      <Text style={[a.text_sm, a.leading_snug, text_contrast_medium]}>{note}</Text>
      <Pressable
        role="button"
        accessibilityLabel={label}
        accessibilityHint=""
        onPress={onPress}
        style={({pressed}) => [styles.button, {backgroundColor: pressed ? `${FILL}CC` : FILL}]}
      >
        <Text style={styles.label}>{label}</Text>
      </Pressable>
    </View>
  )
}

interface DisputeProps {
  disputeId: string
  orderId: string
  onClose?: () => void
}

export function DisputeResponseForm({disputeId, orderId, onClose}: DisputeProps) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  return (
    <HandOff
      note={t`Read what the buyer says, and answer with words or photos.`}
      label={t`Answer the dispute`}
      onPress={() => {
        // Comes before navigating, so the row is told to close before the other page is asked for;
        // the tests check this order.
        onClose?.()
        navigation.navigate('Dispute', {orderId, disputeId})
      }}
    />
  )
}

/**
 * The target gets no parameters, so the page is not told which return the row was about.
 */
export function ReturnDecisionForm({onClose}: {onClose?: () => void}) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  return (
    <HandOff
      note={t`You decide whether it may come back, and what is refunded.`}
      label={t`Decide on the return`}
      onPress={() => {
        onClose?.()
        navigation.navigate('ReturnsManagement')
      }}
    />
  )
}

const styles = StyleSheet.create({
  button: {
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 999,
  },
  label: {color: '#FFFFFF', fontSize: 15, fontWeight: '600', textAlign: 'center'},
})
