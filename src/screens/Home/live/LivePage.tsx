/*
 * Shows the stage of lives in Home once watchLive is filled, and until then a quiet notice below
 * the header.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {View} from 'react-native'
import type {RoomPageProps} from '@/screens/Home/pages'
import {Quiet} from '@/screens/Home/room-kit/Quiet'
import {watchLive} from '@/state/live/watch'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {LiveStage} from './LiveStage'

/** Home's room for who is on the air. */
export default function LivePage({active, headerHeight}: RoomPageProps) {
  const {t} = useLingui()
  // Both are needed: the room may be the chosen one while another screen covers Home, and focus
  // alone doesn't tell which room shows.
  const isInFront = useIsFocused() && active
  const bottom = useBottomBarOffset(24)
  // Nobody is shown a show that can't be opened.
  if (!watchLive.isFilled()) {
    return (
      <View style={{paddingTop: headerHeight}}>
        <Quiet
          kind="live"
          title={t`Quiet on air`}
          body={t`Shows by people in your town and beyond will stand here.`}
        />
      </View>
    )
  }
  return (
    <LiveStage
      head={false}
      isActive={isInFront}
      headerOffset={headerHeight}
      bottomSpace={bottom}
      onJoin={watchLive}
    />
  )
}
