import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {atoms as a, useTheme} from '@/components/theme'

type Bar = [width: `${number}%`, height: number]

function Placeholder({radius, bars}: {radius: number; bars: Bar[]}) {
  const {row, alignStart} = useReading()
  return (
    <View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={[row, a.align_center, a.gap_md]}
    >
      <LoadingPlaceholder width={56} height={56} style={{borderRadius: radius}} />
      <View style={[a.flex_1, a.gap_sm, alignStart]}>
        {bars.map(([width, height]) => (
          <LoadingPlaceholder key={width} width={width} height={height} />
        ))}
      </View>
    </View>
  )
}

const HEAD: Bar[] = [
  ['45%', 16],
  ['65%', 12],
]

export const HeaderCardSkeleton = () => <Placeholder radius={28} bars={HEAD} />

const SERVICE: Bar[] = [
  ['55%', 14],
  ['35%', 12],
]

export function ServiceListSkeleton() {
  const {border_contrast_low} = useTheme().atoms
  return (
    <View>
      {[0, 1, 2].map(index => (
        <View
          key={index}
          style={[
            a.py_md,
            index < 2 && [border_contrast_low, {borderBottomWidth: StyleSheet.hairlineWidth}],
          ]}
        >
          <Placeholder radius={RADIUS.thumb} bars={SERVICE} />
        </View>
      ))}
    </View>
  )
}
