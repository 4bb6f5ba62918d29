import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {atoms as a} from '@/components/theme'

/** As high as the chart that comes. */
export function ChartWaiting() {
  const {t} = useLingui()
  const {alignStart} = useReading()
  return (
    <View
      accessible
      role="progressbar"
      accessibilityLabel={t`Loading`}
      style={[a.px_md, a.py_md, a.gap_md, alignStart]}
    >
      <LoadingPlaceholder width="22%" height={13} />
      <LoadingPlaceholder width="34%" height={24} />
      <LoadingPlaceholder width="100%" height={194} style={a.rounded_lg} />
    </View>
  )
}
