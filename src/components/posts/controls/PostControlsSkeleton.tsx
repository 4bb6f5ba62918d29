import {View} from 'react-native'
import {useRow} from '@/components/kit/row'
import {atoms as a, useTheme} from '@/components/theme'

const CONTROLS = ['reply', 'repost', 'like', 'save']

/** As high as the controls that it stands for. */
export function PostControlsSkeleton({big}: {big?: boolean}) {
  const {atoms} = useTheme()
  const edge = big ? 24 : 20
  return (
    <View style={[useRow(), a.justify_between, a.align_center, {height: big ? 44 : 36}]}>
      {CONTROLS.map(control => (
        <View
          key={control}
          style={[a.rounded_full, atoms.bg_contrast_50, {width: edge, height: edge}]}
        />
      ))}
    </View>
  )
}
