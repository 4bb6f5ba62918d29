import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {ArrowRotateCounterClockwise_Stroke2_Corner0_Rounded as Again} from '@/components/icons/ArrowRotateCounterClockwise'
import {DollarSign_Stroke2_Corner0_Rounded as Dollar} from '@/components/icons/DollarSign'
import {SheetGroup, SheetHead, SheetRow, SheetScroll} from '@/components/MirvakSheet'
import {COIN_PACKS, type CoinPack} from '@/lib/money/store-catalogue'
import {useCoinPacksQuery} from '@/state/money/store-purchases/hooks'
import {priceText} from '@/state/money/store-purchases/store'
import {useRestorePurchases} from '@/state/subscriptions/useRestorePurchases'

/** The packs with their prices. They are known without the store: nobody waits for them. */
export function StorePage({onPick}: {onPick: (pack: CoinPack) => void}) {
  const {t, i18n} = useLingui()
  const {data: packs = COIN_PACKS} = useCoinPacksQuery()
  const {isRestoring, restore} = useRestorePurchases()

  const noteOf = ({coins, bonusCoins, isBestValue}: CoinPack) => {
    if (bonusCoins <= 0) return
    const own = i18n.number(coins)
    const free = i18n.number(bonusCoins)
    return isBestValue ? t`Best value: ${own} + ${free} free` : t`${own} + ${free} free`
  }
  const nameOf = (pack: CoinPack) => {
    const coins = pack.coins + pack.bonusCoins
    return t`${plural(coins, {one: '# coin', other: '# coins'})}`
  }
  return (
    <SheetScroll fit>
      <SheetHead title={t`Buy coins`} />
      <SheetGroup>
        {packs.map(pack => (
          <SheetRow
            key={pack.id}
            icon={Dollar}
            label={nameOf(pack)}
            value={priceText(pack)}
            note={noteOf(pack)}
            hint={t`Shows this pack before you buy it`}
            testID={`walletCoinsPack-${pack.id}`}
            onPress={() => onPick(pack)}
          />
        ))}
        <SheetRow
          icon={Again}
          label={isRestoring ? t`Looking for purchases` : t`Restore purchases`}
          note={t`For coins that you paid for and never got`}
          chevron={false}
          disabled={isRestoring}
          testID="walletCoinsRestore"
          onPress={restore}
        />
      </SheetGroup>
    </SheetScroll>
  )
}
