import {View} from 'react-native'
import {useDerivedValue} from 'react-native-reanimated'
import {useRow} from '@/components/kit/row'
import {GUTTER} from '@/components/shop/market/metrics'
import {atoms as a} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import type {RoomPageProps} from '@/screens/home/pages'
import {useMinimalShellMode} from '@/state/shell/bar-metrics/shell-layout'
import {BasketDoor, ShopDoor} from './doors'
import {MarketBody} from './MarketBody'

/** The market as a room of Home. */
export default function ShopRoom({active, headerHeight}: RoomPageProps) {
  const {top} = useSafeAreaInsets()
  const {headerMode} = useMinimalShellMode()
  // Home's header slides away as the page is scrolled; the clock stays.
  const lanesTop = useDerivedValue(() => Math.max(top, headerHeight * (1 - headerMode.get())))
  return (
    <MarketBody
      isActive={active}
      headerOffset={headerHeight}
      lanesTop={lanesTop}
      head={
        <View style={[useRow(), a.align_center, a.gap_xs, {paddingHorizontal: GUTTER}]}>
          <ShopDoor />
          <BasketDoor />
        </View>
      }
    />
  )
}
