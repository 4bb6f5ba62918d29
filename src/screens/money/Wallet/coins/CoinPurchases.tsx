import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {LoadError} from '@/components/List/LoadError'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {DATE_PARTS} from '@/lib/strings/dates'
import {useCoinPurchasesQuery} from '@/state/money/queries/wallet/wallet'

const SHOWN = 10

/** The coins that were bought last. Who never bought any reads nothing about it. */
export function CoinPurchases() {
  const {t, i18n} = useLingui()
  const {data: purchases, isError, isFetching, refetch} = useCoinPurchasesQuery()
  if (purchases && !purchases.length) return null
  return (
    <Surface title={t`Coins you bought`}>
      {purchases ? (
        purchases
          .slice(0, SHOWN)
          .map(({id, coins, createdAt}) => (
            <Row
              key={id}
              title={t`${plural(coins, {one: '# coin', other: '# coins'})}`}
              subtitle={i18n.date(createdAt, DATE_PARTS)}
            />
          ))
      ) : isError && !isFetching ? (
        <LoadError
          variant="row"
          sentence={t`Your purchases could not be loaded.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <Loading rows={2} subtitle />
      )}
    </Surface>
  )
}
