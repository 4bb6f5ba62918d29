import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {RefreshControl, View} from 'react-native'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {usePull} from '@/components/List/usePull'
import {MoneyShell, useMoneyHeadHeight} from '@/components/money/money-shell/MoneyShell'
import {Empty} from '@/components/notes/Empty'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a, useTheme} from '@/components/theme'
import {NotShown} from '@/components/trade/NotShown'
import {isUnsettled} from '@/lib/orders/api/disputes'
import {useDisputeQuery, useDisputesQuery} from '@/state/orders/queries/disputes'
import {useOrderQuery} from '@/state/orders/queries/orders'
import {useSession} from '@/state/session'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {DisputeBody} from './DisputeBody'
import {OpenDispute} from './OpenDispute'

/** What buyer and seller don't agree on, or where the buyer says so. */
export function DisputeScreen({route, navigation}: ScreenProps<'Dispute'>) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const head = useMoneyHeadHeight()
  const did = useSession().currentAccount?.did
  const {orderId, disputeId: told} = route.params
  const order = useOrderQuery(orderId)
  const isBuyer = order.data?.buyerDid === did
  // It may be open already: said on another phone, or in a request whose answer was lost.
  const all = useDisputesQuery(isBuyer ? 'buyer' : 'seller', !told && order.isSuccess)
  const found = all.data?.find(one => one.orderId === orderId && (!isBuyer || isUnsettled(one)))
  const disputeId = told ?? found?.id ?? ''
  // Once it is settled, the list no longer leads to it, and whoever waits for its end still reads it.
  useEffect(() => {
    if (!told && disputeId) navigation.setParams({disputeId})
  }, [told, disputeId, navigation])
  const dispute = useDisputeQuery(disputeId)

  const asked = [order, ...(disputeId ? [dispute] : [all])]
  const refetch = () => Promise.all(asked.map(query => query.refetch()))
  const pull = usePull(refetch)
  const failed = asked.find(({data, error}) => !data && error)
  const isLoading = asked.some(({data, isFetching}) => !data && isFetching)
  const isReady = asked.every(({data}) => data)

  return (
    <MoneyShell
      testID="disputeScreen"
      title={t`Dispute`}
      hasFields
      refreshControl={
        <RefreshControl
          {...pull}
          tintColor={atoms.text.color}
          colors={[atoms.text.color]}
          progressViewOffset={head}
        />
      }
    >
      <View style={[a.px_lg, a.pt_sm]}>
        {isReady && order.data ? (
          dispute.data ? (
            <DisputeBody dispute={dispute.data} order={order.data} isBuyer={isBuyer} />
          ) : !isBuyer ? (
            <Empty icon={Warning} sentence={t`Nobody has complained about this order.`} page />
          ) : (
            <OpenDispute
              orderId={orderId}
              onOpened={id => navigation.setParams({disputeId: id})}
              onFailed={() => void all.refetch()}
            />
          )
        ) : isLoading || !failed ? (
          <Loading rows={5} subtitle />
        ) : (
          <NotShown
            error={failed.error}
            gone={{icon: Warning, title: t`This dispute does not exist`}}
            sentence={t`The dispute could not be loaded.`}
            onRetry={refetch}
          />
        )}
      </View>
    </MoneyShell>
  )
}
