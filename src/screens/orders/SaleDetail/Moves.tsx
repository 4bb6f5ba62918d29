import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {Loader} from '@/components/Loader/Loader'
import {useSaleStatus} from '@/components/shop/seller-list/sale-state'
import {moneyText} from '@/components/studio-kit/Money'
import * as Toast from '@/components/Toast'
import {cashOf} from '@/lib/orders/ledger'
import {hasBegun, isAhead, type SaleAction, serverMoves} from '@/lib/orders/moves'
import {beginsAt, paidByCard, type Sale} from '@/lib/orders/sale'
import {whenText} from '@/lib/orders/when'
import {RESTS_MS, useKeptConfirm} from '@/state/orders/kept-confirm'
import {
  isSaleMoved,
  saleQueryKeys,
  saleRefusal,
  useRefusalWords,
  useSaleActionMutation,
} from '@/state/orders/queries/sales/actions'
import {useLatestSale} from '@/state/orders/useLatestSale'
import {useNoShowFee} from '@/state/orders/useNoShowFee'
import {useHaptics} from '@/state/preferences/useHaptics'
import {askFirst} from '@/state/shell/ask-first'
import {useSureChange} from '@/state/trade/queries/sure'

interface Props {
  sale: Sale
  now: Date
  /** Something else is due before them. */
  isLater: boolean
  /** The buyer hears of it here. */
  isTold: boolean
  refetch: () => Promise<unknown>
}

/** What the seller can answer to the sale at this moment. */
export function Moves({sale, now, isLater, isTold, refetch}: Props) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const {isBusy, once} = useOnce({rests: RESTS_MS})
  const [running, setRunning] = useState<SaleAction>()
  const {mutateAsync} = useSaleActionMutation()
  const makeSure = useSureChange(saleQueryKeys(sale))
  const words = useRefusalWords()
  const ask = useQuestion(isTold, now)
  const readLatest = useLatestSale(useSaleStatus())
  const {isWaiting, send, withdraw} = useKeptConfirm(sale.kind, sale.id)

  const act = (action: SaleAction) =>
    once(async () => {
      setRunning(undefined)
      if (action !== 'confirm') {
        const latest = await readLatest(sale, one => serverMoves(one, now).includes(action))
        if (!latest) return void (await refetch())
        if (!(await ask(action, latest))) return
      }
      setRunning(action)
      haptic('Medium')
      const move = () =>
        makeSure(
          () => mutateAsync({sale, action}),
          () => isSaleMoved(sale, action),
        )
      try {
        const outcome = await (action === 'confirm' ? send(move) : move())
        if (outcome === 'kept') return
      } catch (error) {
        Toast.show(words[saleRefusal(error)], {type: 'error'})
      }
      // Until it shows how the sale stands now, the buttons would offer what is done already.
      await refetch()
    })

  if (isWaiting) {
    return (
      <Button
        testID="sale-waits"
        label={t`Waiting for the network`}
        accessibilityHint={t`Withdraws the confirmation`}
        color="secondary"
        size="large"
        onPress={() => once(withdraw)}
      >
        <ButtonText>{t`Waiting for the network`}</ButtonText>
      </Button>
    )
  }
  const isCash = owesCash(sale)
  const isBooking = sale.kind === 'booking'
  const labels: Record<SaleAction, string> = {
    confirm: isBooking
      ? t`Confirm the booking`
      : sale.isFetched && !sale.food
        ? t`Yes, it can be picked up`
        : t`Confirm the order`,
    paid: isCash
      ? t`Done and paid`
      : isBooking
        ? t`Done`
        : t({message: 'Delivered', context: 'An order'}),
    refused: t({message: 'Decline', context: 'A sale, by its seller'}),
    no_show: t`Did not come`,
  }
  return serverMoves(sale, now).map(action => {
    const isYes = action === 'confirm' || action === 'paid'
    const isEarly = action === 'paid' && isAhead(sale, now)
    return (
      <Button
        key={action}
        testID={`sale-${action}`}
        label={labels[action]}
        color={!isYes ? 'negative_subtle' : isLater || isEarly ? 'secondary' : 'primary'}
        size="large"
        disabled={isBusy}
        aria-busy={isBusy}
        onPress={() => act(action)}
      >
        <ButtonText>{labels[action]}</ButtonText>
        {isBusy && action === running && <ButtonIcon icon={Loader} />}
      </Button>
    )
  })
}

/** A table that costs nothing is only done. */
const owesCash = (sale: Sale) => !paidByCard(sale) && sale.total > 0

/** Asks before what can't be taken back. */
function useQuestion(isTold: boolean, now: Date) {
  const {t, i18n} = useLingui()
  const feeOf = useNoShowFee()
  return async (
    action: Exclude<SaleAction, 'confirm'>,
    {sale, change}: {sale: Sale; change: string},
  ): Promise<boolean> => {
    const shown = (amount: number) => moneyText(amount, sale.currency, i18n.locale).shown
    const withChange = (message: string) => [change, message].filter(Boolean).join(' ')
    const back = t({message: 'Back', context: 'Does not answer a question'})
    const end = t`The booking ends with that, and can’t be opened again.`
    switch (action) {
      case 'refused': {
        const paid = shown(sale.captured)
        return askFirst({
          title: t`Decline this sale?`,
          message: withChange(
            sale.captured > 0
              ? t`The buyer gets ${paid} back.`
              : isTold
                ? t`The buyer will be told that it won’t happen.`
                : t`They have no account here: tell them yourself.`,
          ),
          no: back,
          yes: t({message: 'Decline', context: 'A sale, by its seller'}),
          isDestructive: true,
        })
      }
      case 'no_show': {
        const amount = await feeOf(sale)
        const fee = shown(amount ?? 0)
        const charge =
          amount === undefined
            ? t`The buyer’s card may be charged the fee that was agreed.`
            : amount > 0 && t`The buyer’s card is charged ${fee}.`
        return askFirst({
          title: t`Did nobody come?`,
          message: withChange([charge, end].filter(Boolean).join(' ')),
          no: back,
          yes: t`Nobody came`,
          isDestructive: true,
        })
      }
      case 'paid': {
        const due = shown(cashOf(sale))
        const counted = owesCash(sale) ? t`${due} is counted as paid to you.` : ''
        if (isAhead(sale, now)) {
          const {unit, unitCount} = sale
          const when = whenText(i18n.locale, beginsAt(sale), null, unit, unitCount)
          const ahead = hasBegun(sale, now)
            ? t({message: `It isn’t over yet: ${when}.`, context: 'A booking'})
            : t({message: `It is still to come: ${when}.`, context: 'A booking'})
          return askFirst({
            title: t`End the booking already?`,
            message: withChange([ahead, end, counted].filter(Boolean).join(' ')),
            no: back,
            yes: t`End the booking`,
            isDestructive: true,
          })
        }
        if (!counted) return true
        return askFirst({
          title: t`Have you got the money?`,
          message: withChange(counted),
          no: t`Not yet`,
          yes: t`Yes, ${due}`,
        })
      }
    }
  }
}
