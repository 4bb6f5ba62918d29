/*
 * Draws an upright phone with an arrow curving beneath it, and under that the request to turn it.
 * It fills the box its caller gives it and has no background of its own, so the caller must cover
 * what lies behind.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import Svg, {Path, Rect} from 'react-native-svg'
import {Text} from '@/components/Text/Text'
import {S, SFONT} from '@/lib/voz/look/look'

/** A match needs the long side of the phone. */
export function TurnThePhone() {
  const {t} = useLingui()
  // Shared by all three shapes. Without `as const` the cap would widen to a plain string, which
  // the shapes' props don't accept.
  const line = {fill: 'none', strokeWidth: 2.5, strokeLinecap: 'round'} as const
  return (
    <View testID="turnThePhone" style={styles.note}>
      <Svg width={64} height={64} viewBox="0 0 64 64">
        <Rect x={20} y={8} width={24} height={44} rx={5} {...line} stroke={S.goldBright} />
        <Path d="M10 44A22 22 0 0 0 32 58" {...line} stroke={S.gold} />
        <Path d="M27 53L32 58L27 63" {...line} strokeLinejoin="round" stroke={S.gold} />
      </Svg>
      <Text accessibilityRole="header" style={styles.words}>
        {t`Turn your phone sideways to play`}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  note: {flex: 1, alignItems: 'center', justifyContent: 'center', gap: 18, padding: 32},
  words: {color: S.text, fontSize: SFONT.lead, fontWeight: '600', textAlign: 'center'},
})
