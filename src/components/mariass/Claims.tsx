import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {cap, FONT, T} from '@/lib/games/look/table'

/** How high the buttons are. */
export const CLAIM = 36

interface Props {
  bottom: number
  onEmji: () => void
  /** After the last trick, once there is nothing to call out. */
  onSettle?: () => void
}

/** Calls out a wrong card, or lets the hand be over. */
export function Claims({bottom, onEmji, onSettle}: Props) {
  const {t} = useLingui()
  return (
    <View style={[styles.claims, {bottom}]}>
      <Claim testID="mariassEmjiButton" label={t`Emji`} onPress={onEmji} />
      {onSettle && <Claim isMain testID="mariassSettle" label={t`Go on`} onPress={onSettle} />}
    </View>
  )
}

interface ClaimProps {
  testID: string
  label: string
  isMain?: boolean
  onPress: () => void
}

const Claim = ({testID, label, isMain = false, onPress}: ClaimProps) => (
  <Press
    testID={testID}
    role="button"
    accessibilityLabel={label}
    hitSlop={6}
    onPress={onPress}
    style={[styles.claim, isMain && {backgroundColor: T.gold}]}
  >
    <Text style={[styles.claimWord, isMain && {color: T.ink}]}>{label}</Text>
  </Press>
)

const styles = StyleSheet.create({
  claims: {
    position: 'absolute',
    right: 14,
    flexDirection: 'row',
    gap: 8,
    zIndex: 55,
    pointerEvents: 'box-none',
  },
  claim: {
    minHeight: CLAIM,
    paddingHorizontal: 16,
    borderRadius: cap(CLAIM),
    justifyContent: 'center',
    backgroundColor: T.glassDeep,
    borderWidth: 1,
    borderColor: T.glassLine,
  },
  claimWord: {color: T.text, fontSize: FONT.mid, fontWeight: '800'},
})
