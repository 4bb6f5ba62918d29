import {useWindowDimensions} from 'react-native'
import {usePulse} from '@/components/placeholders/pulse'
import {Columns, useMeasures} from './Columns'
import {skeletonColumns} from './layout'
import {SkeletonTile} from './SkeletonTile'

interface Props {
  /** Without it, it fills the screen. */
  height?: number
  /** It can be seen. */
  active?: boolean
}

/** Stands in for a grid of posts that is loading. */
export function MasonryGridSkeleton({height, active = true}: Props) {
  const window = useWindowDimensions()
  const {columns, width, ...scales} = useMeasures()
  const pulse = usePulse(active)
  return (
    <Columns
      columns={skeletonColumns(columns, width, height ?? window.height, scales)}
      width={width}
      render={tile => <SkeletonTile key={tile.key} tile={tile} width={width} pulse={pulse} />}
    />
  )
}
