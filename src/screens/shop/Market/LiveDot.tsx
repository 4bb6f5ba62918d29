import {View} from 'react-native'
import {useStatusColors, useTheme} from '@/components/theme'

/** Something goes on right now. */
export function LiveDot({size = 8}: {size?: number}) {
  const {atoms} = useTheme()
  const {danger} = useStatusColors()
  return (
    <View
      style={{
        width: size,
        height: size,
        borderRadius: size / 2,
        backgroundColor: danger,
        outlineWidth: 1.5,
        outlineStyle: 'solid',
        outlineColor: atoms.bg.backgroundColor,
      }}
    />
  )
}
