import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useShortCount} from '@/lib/numbers/short'
import {storeCount} from './count'

interface Props {
  count: number
  label: string
  /** The page's strong and its quiet colour. */
  txt: string
  muted: string
}

/** One figure of a store. */
export function MetricCol({count, label, txt, muted}: Props) {
  const shown = useShortCount(storeCount)(count)
  return (
    <View
      accessible
      accessibilityLabel={`${shown} ${label}`}
      style={[a.align_center, {minWidth: 64}]}
    >
      <Text style={[a.tabular, a.leading_snug, {fontSize: 20, fontWeight: '800', color: txt}]}>
        {shown}
      </Text>
      <Text style={[a.leading_snug, {fontSize: 12, color: muted}]}>{label}</Text>
    </View>
  )
}
