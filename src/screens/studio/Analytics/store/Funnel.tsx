import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {Bar} from '@/components/studio/charts/Bar'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {FunnelStage} from '@/lib/studio/api/analytics-reports'
import {percentText} from '@/lib/studio/percent'
import {fillOf} from './funnel-fill'

/** How many go on from a look at the shop to a purchase. */
export function Funnel({stages}: {stages: readonly FunnelStage[]}) {
  const {t} = useLingui()
  return (
    <Surface title={t`From a visit to a purchase`}>
      {/* Together they are one picture: no line parts them. */}
      <View>
        {stages.map((stage, at) => (
          <Stage key={stage.name ?? at} stage={stage} fill={fillOf(stages, stage)} />
        ))}
      </View>
    </Surface>
  )
}

function Stage({stage, fill}: {stage: FunnelStage; fill: number}) {
  const {i18n} = useLingui()
  const named = useNamed()
  const {row, either} = useReading()
  const {name, count = 0, overallRate} = stage
  const rate = overallRate === undefined ? '' : ` (${percentText(i18n, overallRate, 0)})`
  // Without a letter in it, nothing else says that it is read from the right.
  const counted = either('', '\u200F') + i18n.number(count) + rate
  return (
    <Row>
      <View accessible accessibilityLabel={name ? named(name, counted) : counted} style={a.gap_sm}>
        <View style={[row, a.align_baseline, a.gap_sm]}>
          <Text style={[a.flex_1, a.text_sm, a.font_medium]}>{name}</Text>
          <Text style={[a.text_sm, a.tabular]}>{counted}</Text>
        </View>
        <Bar parts={[{share: fill / 100}]} />
      </View>
    </Row>
  )
}
