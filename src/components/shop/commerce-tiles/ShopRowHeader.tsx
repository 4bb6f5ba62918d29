import {View} from 'react-native'
import {SectionTitle} from '@/components/kit/SectionTitle'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  title: string
  subtitle?: string
}

/** What a row of the shop place is about. */
export function ShopRowHeader({title, subtitle}: Props) {
  const {atoms} = useTheme()
  return (
    <View style={[a.px_lg, a.pb_sm, a.gap_2xs]}>
      <SectionTitle over="pictures">{title}</SectionTitle>
      {subtitle && (
        <Text style={[a.leading_snug, atoms.text_contrast_medium, {fontSize: 12}]}>{subtitle}</Text>
      )}
    </View>
  )
}
