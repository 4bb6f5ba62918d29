/*
 * Shows one figure above its label, in a tile that shares its row evenly with the others.
 */
import {StyleSheet, View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge} from '@/components/theme'
import {G, GR, GT} from '@/lib/games/look/hub'

/**
 * The value comes as a string, already formatted by the caller. Both texts form one accessible
 * element, so a screen reader says "12 Plays" in one go and doesn't stop at each.
 */
export function StatTile({value, label}: {value: string; label: string}) {
  return (
    <View accessible accessibilityLabel={`${value} ${label}`} style={styles.tile}>
      <Text emoji numberOfLines={1} style={[styles.value, a.tabular]}>
        {value}
      </Text>
      <Text numberOfLines={useIsTextLarge() ? 3 : 2} style={styles.label}>
        {label}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  tile: {
    flex: 1,
    alignItems: 'center',
    paddingVertical: 14,
    paddingHorizontal: 6,
    borderRadius: GR.card,
    borderCurve: 'continuous',
    backgroundColor: G.card,
  },
  value: {color: G.text, fontSize: GT.title, fontWeight: '700'},
  label: {color: G.textQuiet, fontSize: GT.small, marginTop: 2, textAlign: 'center'},
})
