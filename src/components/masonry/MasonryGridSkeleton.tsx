import {useWindowDimensions, View} from 'react-native'
import {atoms as a, useTheme} from '@/components/theme'
import {VIDEO_POST_CARD} from '@/components/video-card/measures'
import {Columns, useMeasures} from './Columns'
import {skeletonTiles} from './layout'

interface Props {
  /** Without it, it fills the screen. */
  height?: number
}

/** Stands in for a grid of posts that is loading. */
export function MasonryGridSkeleton({height}: Props) {
  const {atoms} = useTheme()
  const window = useWindowDimensions()
  const {columns, width} = useMeasures()
  return (
    <Columns
      columns={skeletonTiles(columns, width, height ?? window.height)}
      width={width}
      render={({key, aspectRatio, height}) => (
        <View
          key={key}
          style={[
            a.overflow_hidden,
            atoms.bg_contrast_25,
            {height, borderRadius: VIDEO_POST_CARD.cardRadius},
          ]}
        >
          <View style={[atoms.bg_contrast_50, {width, aspectRatio}]} />
        </View>
      )}
    />
  )
}
