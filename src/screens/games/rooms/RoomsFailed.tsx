import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {HubButton} from '@/components/games/hub/kit'
import {Text} from '@/components/Text/Text'
import {G, GS, GT} from '@/lib/games/look/hub'

/** Stands where the open rooms would. */
export function RoomsFailed({onRetry}: {onRetry: () => void}) {
  const {t} = useLingui()
  return (
    <View accessibilityLiveRegion="polite" style={styles.failed}>
      <Text style={styles.line}>{t`What is open now could not be loaded`}</Text>
      <HubButton small testID="roomsRetry" tone="ghost" label={t`Try again`} onPress={onRetry} />
    </View>
  )
}

const styles = StyleSheet.create({
  failed: {alignItems: 'center', gap: 12, paddingVertical: GS.section},
  line: {color: G.textSoft, fontSize: GT.body, textAlign: 'center'},
})
