import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef} from 'react'
import {useOnce} from '@/base/useOnce'
import {SheetButton, SheetFacts, SheetHead, SheetScroll} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import type {CoinPack} from '@/lib/money/store-catalogue'
import {whileSignedIn} from '@/state/cache/toggle'
import {CoinPurchaseError, usePurchaseCoinPackMutation} from '@/state/money/store-purchases/hooks'
import {priceText} from '@/state/money/store-purchases/store'
import {tellCredited} from '@/state/money/store-purchases/tell-credited'
import {purchaseWords} from '@/state/money/store-purchases/words'

interface Props {
  pack: CoinPack
  /** The sheet is not on its way out. */
  isOpen: boolean
  onDone: (coins: number) => void
  onFailed: (message: string) => void
}

/** One pack, just before it is bought. */
export function ConfirmPage({pack, isOpen, onDone, onFailed}: Props) {
  const {t, i18n} = useLingui()
  const {mutateAsync: purchase, purchaseStatus} = usePurchaseCoinPackMutation()
  const {isBusy, once} = useOnce({rests: 600})
  // The purchase goes on without this page: then a toast tells what came of it.
  const isWatched = useRef(false)
  useEffect(() => {
    isWatched.current = isOpen
    return () => {
      isWatched.current = false
    }
  }, [isOpen])

  const wordsOf = (error: unknown) => {
    const code = error instanceof CoinPurchaseError ? error.code : 'PAYMENT_FAILED'
    if (code === 'CANCELLED') return
    return code === 'ALREADY_OWNED'
      ? t`This pack has been paid for already. Its coins are on their way to the account that bought it.`
      : purchaseWords(i18n._.bind(i18n), {code})
  }
  const coins = pack.coins + pack.bonusCoins
  const buy = async () => {
    const isCurrent = whileSignedIn()
    try {
      await purchase(pack)
      // Whoever has the phone by now has bought nothing.
      if (!isCurrent()) return
      if (isWatched.current) onDone(coins)
      else tellCredited(coins)
    } catch (error) {
      const words = wordsOf(error)
      if (!words || !isCurrent()) return
      if (isWatched.current) onFailed(words)
      else Toast.show(words, {type: 'error'})
    }
  }
  const step = {
    purchasing: t`Opening the store`,
    validating: t`Adding your coins`,
    completed: t`Adding your coins`,
    idle: undefined,
    error: undefined,
  }[purchaseStatus]
  const label = (isBusy && step) || t`Buy`
  return (
    <SheetScroll
      fit
      foot={
        <SheetButton
          tone="strong"
          testID="walletCoinsBuy"
          label={label}
          hint={t`Pays in the app store`}
          disabled={isBusy}
          onPress={() => once(buy)}
        />
      }
    >
      {/* A reader hears a page that comes up by its title, where that is another one than before. */}
      <SheetHead title={t`${plural(coins, {one: '# coin', other: '# coins'})}`} />
      <SheetFacts
        facts={[
          {label: t`Coins`, value: i18n.number(pack.coins)},
          ...(pack.bonusCoins > 0
            ? [{label: t`For free`, value: i18n.number(pack.bonusCoins)}]
            : []),
          {label: t`Price`, value: priceText(pack), strong: true},
        ]}
      />
    </SheetScroll>
  )
}
