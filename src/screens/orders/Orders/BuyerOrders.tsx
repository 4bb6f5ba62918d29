import {useLingui} from '@lingui/react/macro'
import {type ComponentRef, useEffectEvent, useRef} from 'react'
import {RefreshControl} from 'react-native'
import type Animated from 'react-native-reanimated'
import {PageTitle} from '@/components/kit/PageTitle'
import * as Layout from '@/components/Layout'
import {Empty} from '@/components/notes/Empty'
import {atoms as a, useTheme} from '@/components/theme'
import {startBusiness} from '@/state/business/pill/start'
import {usePurchases} from '@/state/orders/usePurchases'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {listenSoftReset} from '@/state/shell/navigation/events'
import {useWhileInFront} from '@/state/shell/navigation/in-front'
import {Purchases} from '../Purchases/Purchases'

/** The orders of whoever sells nothing are what they have bought. */
export function BuyerOrders() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const paddingBottom = useBottomBarOffset(24)
  const purchases = usePurchases()
  const page = useRef<ComponentRef<typeof Animated.ScrollView>>(null)
  const startOver = useEffectEvent(() => {
    page.current?.scrollTo({y: 0, animated: true})
    void purchases.refresh()
  })
  useWhileInFront(() => listenSoftReset(() => startOver()))
  return (
    <Layout.Screen testID="v1Orders" style={atoms.bg}>
      <PageTitle title={t`Your purchases`} />
      <Layout.Content
        ref={page}
        refreshControl={
          <RefreshControl
            refreshing={purchases.isRefreshing}
            onRefresh={() => void purchases.refresh()}
            tintColor={atoms.text.color}
            colors={[atoms.text.color]}
          />
        }
        contentContainerStyle={{paddingBottom}}
      >
        <Purchases purchases={purchases} />
        {!purchases.isLoading && (
          <Empty
            sentence={t`You can sell here, too.`}
            action={{label: t`Sell something`, onPress: () => startBusiness('orders')}}
            style={a.pt_3xl}
          />
        )}
      </Layout.Content>
    </Layout.Screen>
  )
}
