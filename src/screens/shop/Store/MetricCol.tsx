import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {storeCount} from './count'

interface Props {
  count: number
  label: string
  /** The page's strong and its quiet colour. */
  txt: string
  muted: string
}

/** One figure of a store. */
export const MetricCol = ({count, label, txt, muted}: Props) => (
  <View
    accessible
    accessibilityLabel={`${storeCount(count)} ${label}`}
    style={[a.align_center, {minWidth: 64}]}
  >
    <Text style={[a.tabular, a.leading_snug, {fontSize: 20, fontWeight: '800', color: txt}]}>
      {storeCount(count)}
    </Text>
    <Text style={[a.leading_snug, {fontSize: 12, color: muted}]}>{label}</Text>
  </View>
)
