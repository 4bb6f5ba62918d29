/*
 * Offers a message and a call to another player, as two pills in a row. The presses go to
 * usePlayerActions, which is bound to the DID; name and avatar matter only for the call. In the
 * games edition, and on one's own profile, nothing is drawn.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {IS_GAMES_APP} from '@/env'
import {useHasCalls} from '@/state/calls/context'
import {useSession} from '@/state/session'
import {usePlayerActions} from './usePlayerActions'

interface Props {
  did: string
  name: string
  avatar?: string
  /**
   * Narrows the gap between the pills from 8 to 6; the pills keep their size.
   */
  compact?: boolean
}

/** Ways to another player, where the edition has them. */
export function PlayerActions({did, name, avatar, compact = false}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const {message, call} = usePlayerActions(did)
  const hasCalls = useHasCalls()
  // Without an account this compares undefined with did, so a guest is never taken for the player.
  const isMe = useSession().currentAccount?.did === did
  // Has to stay below the hooks, which React needs in the same order on every render.
  if (IS_GAMES_APP || isMe) return null
  return (
    <View style={[row, styles.row, {gap: compact ? 6 : 8}]}>
      <Pill testID="playerMessage" label={t`Message`} onPress={message} />
      {hasCalls && <Pill testID="playerCall" label={t`Call`} onPress={() => call(name, avatar)} />}
    </View>
  )
}

/**
 * A touch up to 6 points outside the pill still counts.
 */
function Pill({testID, label, onPress}: {testID: string; label: string; onPress: () => void}) {
  return (
    <Pressable
      testID={testID}
      role="button"
      accessibilityLabel={label}
      hitSlop={6}
      onPress={onPress}
      style={({pressed}) => [styles.pill, pressed && {opacity: 0.8}]}
    >
      <Text numberOfLines={1} style={styles.label}>
        {label}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  row: {alignItems: 'center'},
  pill: {
    paddingVertical: 8,
    paddingHorizontal: 14,
    borderRadius: 999,
    backgroundColor: 'rgba(255,255,255,0.1)',
    borderColor: 'rgba(255,255,255,0.18)',
    borderWidth: StyleSheet.hairlineWidth,
  },
  label: {color: '#FFFFFF', fontSize: 13, fontWeight: '800'},
})
