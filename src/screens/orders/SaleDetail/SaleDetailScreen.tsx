import {useLingui} from '@lingui/react/macro'
import {RefreshControl, View} from 'react-native'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import * as Layout from '@/components/Layout'
import {usePull} from '@/components/List/usePull'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a, useTheme} from '@/components/theme'
import {NotShown} from '@/components/trade/NotShown'
import {useCurrentZone} from '@/state/device/current-zone'
import {useSale} from '@/state/orders/useSale'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {SaleBody} from './SaleBody'

/** One thing that was sold, and the seller's answer to it. */
export function SaleDetailScreen({route}: ScreenProps<'SaleDetail'>) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {sale, deal, isLoading, error, refetch} = useSale(route.params)
  const {refreshing, onRefresh} = usePull(refetch)
  const zone = useCurrentZone()
  const paddingBottom = useBottomBarOffset(24)
  const quiet = atoms.text_contrast_medium.color
  return (
    <Layout.Screen testID="v1SaleDetail" style={atoms.bg}>
      <Layout.Header.Outer noBottomBorder>
        <Layout.Header.BackButton />
        <Layout.Header.Content>
          <Layout.Header.TitleText>
            {route.params.bookingId ? t`Booking` : t`Order`}
          </Layout.Header.TitleText>
        </Layout.Header.Content>
        <Layout.Header.Slot />
      </Layout.Header.Outer>
      {sale ? (
        <Layout.Content
          contentContainerStyle={[a.px_lg, a.pt_sm, a.gap_xl, {paddingBottom}]}
          refreshControl={
            <RefreshControl
              refreshing={refreshing}
              onRefresh={onRefresh}
              tintColor={quiet}
              colors={[quiet]}
            />
          }
        >
          <SaleBody key={zone} sale={sale} {...deal} refetch={refetch} />
        </Layout.Content>
      ) : error ? (
        <NotShown
          error={error}
          gone={{icon: Bag, title: t`This sale does not exist`}}
          sentence={t`This sale could not be loaded.`}
          onRetry={refetch}
        />
      ) : (
        isLoading && (
          <View style={a.px_lg}>
            <Loading rows={5} subtitle />
          </View>
        )
      )}
    </Layout.Screen>
  )
}
