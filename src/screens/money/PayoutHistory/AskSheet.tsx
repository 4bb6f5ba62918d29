import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useIsHere} from '@/base/useIsHere'
import {PLACED, useOnce} from '@/base/useOnce'
import {MirvakSheet, SHEET, SheetButton, SheetHead, SheetScroll} from '@/components/MirvakSheet'
import {AmountField} from '@/components/money/money-shell/AmountField'
import * as Toast from '@/components/Toast'
import {writePrice} from '@/lib/currency/currency'
import {textOf} from '@/lib/errors/texts'
import type {CardMoney} from '@/lib/money/card-money'
import {
  useInstantPayoutMutation,
  useRequestSellerPayoutMutation,
} from '@/state/money/queries/payouts'

type Balance = Pick<CardMoney, 'currency' | 'available'>

interface Props {
  balance?: Balance
  /** The card processor pays at once. */
  isInstant: boolean
  onClose: () => void
}

/** Asks how much of a balance is to be paid out. */
export function AskSheet({balance, isInstant, onClose}: Props) {
  const {t} = useLingui()
  // It stays as it is while the sheet leaves, and begins anew when it opens.
  const isOpen = !!balance
  const [last, setLast] = useState({isOpen, balance, times: 0})
  if (isOpen !== last.isOpen) {
    setLast({isOpen, balance: balance ?? last.balance, times: last.times + Number(isOpen)})
  }
  const title = isInstant ? t`Pay out now` : t`Ask for a payout`
  return (
    <MirvakSheet open={isOpen} onClose={onClose} label={title} testID="askPayoutSheet">
      {last.balance && (
        <Ask
          key={last.times}
          title={title}
          balance={last.balance}
          isOpen={isOpen}
          isInstant={isInstant}
          onClose={onClose}
        />
      )}
    </MirvakSheet>
  )
}

interface AskProps extends Props {
  title: string
  balance: Balance
  /** The sheet is not on its way out. */
  isOpen: boolean
}

function Ask({title, balance, isOpen, isInstant, onClose}: AskProps) {
  const {currency, available} = balance
  const {t} = useLingui()
  const [amount, setAmount] = useState('')
  const [error, setError] = useState('')
  const byHand = useRequestSellerPayoutMutation()
  const atOnce = useInstantPayoutMutation()
  const {isBusy, once} = useOnce()
  const isWatched = useIsHere(isOpen)
  const most = writePrice(available, currency)

  const ask = async () => {
    const asked = Number.parseFloat(amount)
    if (!(asked > 0)) return setError(t`Say how much you want.`)
    if (asked > available) return setError(t`You can have up to ${most}.`)
    try {
      await (isInstant ? atOnce : byHand).mutateAsync({amount: asked, currency, seen: available})
    } catch (e) {
      const words = textOf(e, t`That did not work. Please try again.`)
      if (isWatched()) setError(words)
      else Toast.showError(e, words)
      return
    }
    if (isWatched()) onClose()
    Toast.show(isInstant ? t`Your money is on its way` : t`You have asked for your payout`, {
      type: 'success',
    })
    return PLACED
  }
  return (
    <SheetScroll fit>
      <SheetHead title={title} />
      <View style={{paddingHorizontal: SHEET.SIDE, paddingBottom: 20}}>
        <AmountField
          label={t`Amount`}
          value={amount}
          onChange={text => {
            setAmount(text)
            setError('')
          }}
          currency={currency}
          max={available}
          maxLabel={t({message: 'All', context: 'All of an amount of money'})}
          error={error}
          hint={t`Up to ${most}`}
        />
      </View>
      <SheetButton
        tone="strong"
        label={isBusy ? t`One moment…` : title}
        disabled={isBusy}
        onPress={() => once(ask)}
      />
    </SheetScroll>
  )
}
