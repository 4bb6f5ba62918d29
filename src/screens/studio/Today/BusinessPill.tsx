import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {afterFrame} from '@/base/after-frame'
import {StorefrontIcon} from '@/components/icons/StorefrontIcon'
import {useRow} from '@/components/kit/row'
import {ToldCount} from '@/components/studio-kit/Count'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useInTime} from '@/lib/async/slow-values'
import {
  openBusinessChoiceFromPill,
  openBusinessFromPill,
  useDecidedPill,
} from '@/state/business/pill/pill'
import {useHaptics} from '@/state/preferences/useHaptics'

/** One answer that hangs must not take the way away. */
const WAITS_MS = 6000

/** The way to the business that one most likely wants now, and how much waits there. */
export function BusinessPill() {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const haptic = useHaptics()
  const row = useRow()
  // What waits decides which business it is, and its count moves the name: it comes once, whole, to the place kept free.
  const {pill, isPending} = useDecidedPill()
  const isInTime = useInTime(!isPending, WAITS_MS)
  if (!pill || isInTime === undefined) return null
  const {label} = pill
  const {count, several} = 'count' in pill ? pill : {count: 0, several: false}
  const shown = i18n.number(count)
  const choose = () => {
    haptic('Medium')
    openBusinessChoiceFromPill(pill)
  }
  return (
    <Pressable
      testID="businessPill"
      role="button"
      accessibilityLabel={count > 0 ? t`${label}, ${shown} waiting` : label}
      accessibilityHint={several ? t`Hold it to see all your businesses` : t`Opens your business`}
      accessibilityActions={several ? [{name: 'longpress', label: t`All your businesses`}] : []}
      onAccessibilityAction={choose}
      hitSlop={4}
      onPress={() => {
        haptic('Light')
        afterFrame(() => openBusinessFromPill(pill))
      }}
      onLongPress={choose}
      style={({pressed}) => [
        row,
        styles.pill,
        pressed ? atoms.bg_contrast_100 : atoms.bg_contrast_50,
      ]}
    >
      <View style={a.flex_shrink_0}>
        <StorefrontIcon size={18} style={atoms.text} />
      </View>
      <Text emoji numberOfLines={1} style={[a.flex_shrink, a.text_sm, a.font_semi_bold]}>
        {label}
      </Text>
      <ToldCount count={count} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  pill: {
    minHeight: 36,
    maxWidth: '100%',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    borderRadius: 18,
  },
})
