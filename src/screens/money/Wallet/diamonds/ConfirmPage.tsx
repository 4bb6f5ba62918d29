import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useIsHere} from '@/base/useIsHere'
import {PLACED, useOnce} from '@/base/useOnce'
import {FormError} from '@/components/forms/FormError'
import {Wallet_Stroke2_Corner0_Rounded as Wallet} from '@/components/icons/Wallet'
import {
  SheetButton,
  SheetFacts,
  SheetGroup,
  SheetHead,
  SheetRow,
  SheetScroll,
} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import {textOf} from '@/lib/errors/texts'
import {termsOf, worthOf} from '@/lib/money/diamond-payout'
import {useMethodLine, useUsd} from '@/screens/money/Wallet/diamonds/kit/words'
import {
  usePayoutBalanceQuery,
  usePayoutSettingsQuery,
  useRequestPayoutMutation,
} from '@/state/money/queries/wallet/diamonds'

interface Props {
  diamonds: number
  /** The sheet is not on its way out. */
  isOpen: boolean
  /** `isWatched` is false for a request that went on after its page was left. */
  onSent: (usd: number, isWatched: boolean) => void
}

/** The request, just before it is sent. */
export function ConfirmPage({diamonds, isOpen, onSent}: Props) {
  const {t, i18n} = useLingui()
  const {data: balance} = usePayoutBalanceQuery()
  const {data: saved} = usePayoutSettingsQuery()
  const method = useMethodLine(saved?.settings)
  const money = useUsd()
  const {mutateAsync: request} = useRequestPayoutMutation()
  const {isBusy, once} = useOnce({of: 'diamonds'})
  const isWatched = useIsHere(isOpen)
  const [error, setError] = useState('')

  const usd = worthOf(diamonds, termsOf(balance))
  const written = money(usd)
  const send = async () => {
    if (!saved?.settings) return
    setError('')
    try {
      await request({diamondsAmount: diamonds, ...saved.settings})
    } catch (e) {
      const words = textOf(e, t`Your request could not be sent. Please try again.`)
      if (isWatched()) setError(words)
      else Toast.showError(e, words)
      return
    }
    const isHere = isWatched()
    if (!isHere) Toast.show(t`You have asked for ${written}`, {type: 'success'})
    onSent(usd, isHere)
    return PLACED
  }
  return (
    <SheetScroll
      fit
      foot={
        <SheetButton
          tone="strong"
          testID="walletDiamondsConfirm"
          label={isBusy ? t`Sending` : t`Ask for ${written}`}
          hint={t`Sends your request`}
          disabled={isBusy}
          onPress={() => once(send)}
        />
      }
    >
      <SheetHead title={t`Is this right?`} />
      <SheetFacts
        testID="walletDiamondsFacts"
        facts={[
          {label: t`Diamonds`, value: i18n.number(diamonds)},
          {label: t`You get`, value: written, strong: true},
        ]}
      />
      {method && (
        // A fact has one line: the end of an account number must not be cut off.
        <SheetGroup>
          <SheetRow icon={Wallet} label={method.title} note={method.detail} hint="" />
        </SheetGroup>
      )}
      <FormError error={error} />
    </SheetScroll>
  )
}
