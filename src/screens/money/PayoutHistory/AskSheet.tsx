import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {useState} from 'react'
import {View} from 'react-native'
import {useIsHere} from '@/base/useIsHere'
import {PLACED, useOnce} from '@/base/useOnce'
import {Still} from '@/components/forms/Still'
import {LoadError} from '@/components/List/LoadError'
import {
  MirvakSheet,
  SHEET,
  SheetButton,
  SheetHead,
  SheetNoteText,
  SheetScroll,
} from '@/components/MirvakSheet'
import {AmountField} from '@/components/money/money-shell/AmountField'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import {textOf} from '@/lib/errors/texts'
import type {CardMoney} from '@/lib/money/card-money'
import {useSentTo} from '@/lib/money/payout-countries/words'
import {
  useInstantPayoutMutation,
  usePayoutMethodQuery,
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
  const {isBusy, once} = useOnce({of: `payout ${currency}`})
  const isWatched = useIsHere(isOpen)
  const most = writePrice(available, currency)
  const navigation = useNavigation()
  const {data, isError, refetch} = usePayoutMethodQuery(!isInstant)
  const details = isInstant ? undefined : data
  const isUnknown = !isInstant && !data
  const sentTo = useSentTo(details)
  const isNowhere = !!details && !sentTo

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
      <Still isOn={isBusy} style={{paddingHorizontal: SHEET.SIDE, paddingBottom: 20}}>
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
      </Still>
      {isUnknown && isError && (
        <LoadError
          variant="row"
          sentence={t`Your payout details could not be loaded`}
          style={{paddingHorizontal: SHEET.SIDE}}
          onRetry={() => void refetch()}
        />
      )}
      {!!details && (
        <View style={a.pb_md}>
          <SheetNoteText>
            {sentTo
              ? t`It goes to: ${sentTo}`
              : t`Nothing can be paid out until you say where to send it.`}
          </SheetNoteText>
        </View>
      )}
      {isNowhere ? (
        <SheetButton
          tone="strong"
          label={t`Say where to send it`}
          onPress={() => {
            onClose()
            navigation.navigate('PayoutDetails')
          }}
        />
      ) : (
        <SheetButton
          tone="strong"
          label={isBusy ? t`One moment…` : title}
          disabled={isBusy || isUnknown}
          onPress={() => once(ask)}
        />
      )}
    </SheetScroll>
  )
}
