import {useOpenLive} from '@/components/live/useOpenLive'
import type {RoomPageProps} from '@/screens/home/pages'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useIsInFront} from '@/state/shell/navigation/in-front'
import {LiveStage} from './LiveStage'

/** Home's room for who is on the air. */
export default function LivePage({active, headerHeight}: RoomPageProps) {
  const isInFront = useIsInFront() && active
  const bottom = useBottomBarOffset(24)
  const open = useOpenLive()
  return (
    <LiveStage
      head={false}
      isActive={isInFront}
      headerOffset={headerHeight}
      bottomSpace={bottom}
      onJoin={open}
    />
  )
}
