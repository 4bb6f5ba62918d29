import {View} from 'react-native'
import {useTheme} from '@/components/theme'

interface Props {
  width: number
  height: number
  borderRadius: number
}

/** Holds a picture's place until it has loaded. */
export function MediaSkeleton({width, height, borderRadius}: Props) {
  const {palette} = useTheme()
  return (
    <View
      style={{
        position: 'absolute',
        top: 0,
        left: 0,
        width,
        height,
        borderRadius,
        backgroundColor: palette.contrast_50,
      }}
    />
  )
}
