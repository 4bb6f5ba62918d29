import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {Loader} from '@/components/Loader/Loader'
import {SHEET, useSheetInk} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {ProjectKind} from '@/lib/business/kind'

/** While the business is being made. */
export function Making({name, kind}: {name: string; kind: ProjectKind | null}) {
  const {t} = useLingui()
  const {ink, quiet} = useSheetInk()
  const note =
    kind === 'stay'
      ? t`Its rooms, prices and calendar are set up.`
      : kind === 'page'
        ? t`Its address on the web is set up.`
        : t`What you offer and how people find it are set up.`
  return (
    <View testID="wizardMaking" accessibilityLiveRegion="polite" style={styles.page}>
      <Loader size="2xl" />
      <View style={a.gap_xs}>
        <Text
          accessibilityRole="header"
          style={[a.text_2xl, a.font_bold, a.text_center, {color: ink}]}
        >
          {t`${name} is being made`}
        </Text>
        <Text style={[a.text_md, a.leading_snug, a.text_center, {color: quiet}]}>{note}</Text>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 28,
    padding: SHEET.SIDE,
    paddingBottom: 96,
  },
})
