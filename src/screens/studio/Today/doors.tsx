import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import type {ReactNode} from 'react'
import {afterFrame} from '@/base/after-frame'
import {PlaceDoors} from '@/components/controls/PlaceDoors'
import {Car_Stroke2_Corner2_Rounded as Car} from '@/components/icons/Car'
import {Compass_Stroke2_Corner0_Rounded as Compass} from '@/components/icons/Compass'
import {Pizza_Stroke2_Corner0_Rounded as Pizza} from '@/components/icons/Pizza'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {useReading} from '@/components/kit/reading'
import {openFood} from '@/state/food/food-page'
import {homeRoom, useHomeRooms} from '@/state/home/home-rooms/rooms'
import {openRidePage} from '@/state/rides/open'
import {useSession} from '@/state/session'

/** The ways from the day's business to other places. `waiting` tells how many chats wait in Home. */
export function Doors({waiting}: {waiting: ReactNode}) {
  const {t} = useLingui()
  const {listed} = useReading()
  const navigation = useNavigation()
  const {currentAccount} = useSession()
  const [rooms] = useHomeRooms(currentAccount?.did)
  return (
    <PlaceDoors
      doors={[
        {
          testID: 'todayHomeDoor',
          icon: Compass,
          label: t`Home`,
          name: t`Open Home`,
          hint: listed(rooms.map(key => t(homeRoom(key)!.label))),
          count: waiting,
          onPress: () => afterFrame(() => navigation.navigate('Home')),
        },
        {
          testID: 'todayMarketDoor',
          icon: Bag,
          label: t`Market`,
          name: t`Open the market`,
          hint: t`From people you can talk to`,
          onPress: () => afterFrame(() => navigation.navigate('Market')),
        },
        {
          testID: 'todayEatDoor',
          icon: Pizza,
          label: t`Eat`,
          hint: t`From kitchens near you`,
          onPress: () => openFood(),
        },
        {
          testID: 'todayRideDoor',
          icon: Car,
          label: t({message: 'A ride', context: 'In a narrow box'}),
          hint: t`At a price you agree on`,
          onPress: () => openRidePage(),
        },
      ]}
    />
  )
}
