import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {ActivityIndicator, RefreshControl, View} from 'react-native'
import * as Layout from '@/components/Layout'
import {usePull} from '@/components/List/usePull'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {atoms as a, useTheme} from '@/components/theme'
import {useCardMoney} from '@/state/money/queries/card-money'
import {useMoney} from '@/state/money/queries/money'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {openOrdersList} from '@/state/shell/navigation/orders-list'
import {useOwnsSums} from '@/state/studio/rooms/scope'
import {Doors} from './Doors'
import {Expected} from './Expected'
import {NextStep, Note} from './parts'
import {Sums} from './Sums'

/** All of a seller's money in one place. `now` is the moment that the page is about. */
export function MoneyScreen({now}: {now?: Date}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // The week does not roll over under an open page.
  const [moment] = useState(() => now ?? new Date())
  const money = useMoney(moment)
  const card = useCardMoney()
  const {refreshing, onRefresh} = usePull(() => Promise.all([money.retry(), card.refetch()]))
  const isOwn = useOwnsSums()
  const paddingBottom = useBottomBarOffset(24)
  const quiet = atoms.text_contrast_medium.color

  return (
    <StudioScreen testID="v1Money">
      <Layout.ViewHeader title={t`Money`} />
      <Layout.Content
        contentContainerStyle={[a.px_lg, a.pt_sm, a.gap_xl, {paddingBottom}]}
        refreshControl={
          money.kind === 'loading' ? undefined : (
            <RefreshControl
              refreshing={refreshing}
              onRefresh={onRefresh}
              tintColor={quiet}
              colors={[quiet]}
            />
          )
        }
      >
        {money.kind === 'loading' ? (
          <View style={[a.align_center, a.py_5xl]}>
            <ActivityIndicator
              testID="moneyLoading"
              color={quiet}
              accessibilityLabel={t`Loading`}
              accessibilityHint={t`Your money will show in a moment`}
            />
          </View>
        ) : money.kind === 'error' ? (
          <NextStep
            testID="moneyError"
            title={t`Your money could not be loaded`}
            body={t`Check your connection and try again.`}
            action={t`Try again`}
            onPress={() => void money.retry()}
          />
        ) : (
          <>
            {!isOwn && <Note>{t`These sums are for all your businesses together.`}</Note>}
            <Expected now={moment} onOrders={openOrdersList} />
            <Sums
              view={money.view}
              unknown={money.unknown}
              card={card.lines}
              cardKnown={card.known}
              cardFailed={card.failed}
              onRetry={() => void money.retry()}
              onRetryCard={() => void card.refetch()}
              onOrders={openOrdersList}
            />
          </>
        )}
        {money.kind !== 'loading' && <Doors />}
      </Layout.Content>
    </StudioScreen>
  )
}
