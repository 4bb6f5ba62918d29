import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {useTheme} from '@/components/theme'
import {serviceModeWord} from '@/lib/bookings/place'

/** How the service reaches people. */
export function ServiceModeBadge({mode}: {mode: string | null | undefined}) {
  const {i18n} = useLingui()
  const {atoms} = useTheme()
  return (
    <View style={[styles.badge, atoms.bg_contrast_100]}>
      <Text style={[styles.label, atoms.text_contrast_medium]}>{serviceModeWord(mode, i18n)}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  badge: {paddingHorizontal: 8, paddingVertical: 3, borderRadius: 6},
  label: {fontSize: 11, fontWeight: '600', letterSpacing: 0.4, textTransform: 'uppercase'},
})
