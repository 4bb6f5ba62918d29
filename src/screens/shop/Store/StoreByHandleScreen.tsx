import {useLingui} from '@lingui/react/macro'
import {useQuery} from '@tanstack/react-query'
import {useEffect} from 'react'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import * as Layout from '@/components/Layout'
import {Error as LoadError} from '@/components/List/Error'
import {Empty} from '@/components/notes/Empty'
import {atoms as a, useTheme} from '@/components/theme'
import {resolveStore} from '@/lib/shop/api/resolve-name'
import {giveWay} from '@/state/shell/navigation/go-back'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {StoreSkeleton} from './StoreSkeleton'

/** Finds out whose store an address names, and makes way for it. */
export function StoreByHandleScreen({navigation, route}: ScreenProps<'StoreByHandle'>) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {handle} = route.params
  const {
    data: sellerDid,
    error,
    isFetching,
    refetch,
  } = useQuery({
    queryKey: ['store-by-handle', handle],
    queryFn: () => resolveStore(handle),
    retry: false,
    // Who was not found may open a store in the next minute.
    gcTime: 0,
  })
  useEffect(() => {
    if (sellerDid) giveWay(navigation, 'Store', {sellerDid})
  }, [sellerDid, navigation])
  return (
    <Layout.Screen testID="storeByHandleScreen" style={atoms.bg}>
      <Layout.ViewHeader title="" />
      {sellerDid || isFetching ? (
        <StoreSkeleton />
      ) : error ? (
        <LoadError title={t`The shop could not be found in time`} onRetry={() => void refetch()} />
      ) : (
        <Empty
          icon={Bag}
          sentence={t`There is no shop with this name.`}
          action={{
            label: t`Go to the market`,
            onPress: () => navigation.replace('Market'),
          }}
          style={[a.flex_1, {paddingVertical: 72}]}
        />
      )}
    </Layout.Screen>
  )
}
