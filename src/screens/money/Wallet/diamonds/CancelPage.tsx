import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useIsHere} from '@/base/useIsHere'
import {PLACED, useOnce} from '@/base/useOnce'
import {FormError} from '@/components/forms/FormError'
import {SheetButton, SheetHead, SheetNoteText, SheetScroll} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import {textOf} from '@/lib/errors/texts'
import type {PayoutRequest} from '@/lib/money/api/diamond-payouts'
import {useDiamondsText, useUsd} from '@/screens/money/Wallet/diamonds/kit/words'
import {useCancelPayoutMutation} from '@/state/money/queries/wallet/diamonds'

interface Props {
  request: PayoutRequest
  /** The sheet is not on its way out. */
  isOpen: boolean
  onDone: () => void
}

/** Takes a request back that nobody has looked at yet. */
export function CancelPage({request, isOpen, onDone}: Props) {
  const {t} = useLingui()
  const {mutateAsync: cancel} = useCancelPayoutMutation()
  const {isBusy, once} = useOnce()
  const isWatched = useIsHere(isOpen)
  const [error, setError] = useState('')
  const money = useUsd()(request.usdAmount)
  const diamonds = useDiamondsText()(request.diamondsAmount)

  const takeBack = async () => {
    setError('')
    try {
      await cancel(request.id)
    } catch (e) {
      const words = textOf(e, t`The request could not be cancelled. Please try again.`)
      if (isWatched()) setError(words)
      else Toast.showError(e, words)
      return
    }
    Toast.show(t`Your diamonds are back`, {type: 'success'})
    if (isWatched()) onDone()
    return PLACED
  }
  return (
    <SheetScroll
      fit
      foot={
        <SheetButton
          tone="strong"
          testID="walletDiamondsCancel"
          label={isBusy ? t`Cancelling` : t`Cancel the request`}
          hint={t`Gives you the diamonds back`}
          disabled={isBusy}
          onPress={() => once(takeBack)}
        />
      }
    >
      <SheetHead title={t`Cancel this request?`} />
      <SheetNoteText>
        {t`You asked for ${money}. Cancel, and ${diamonds} come back to your wallet.`}
      </SheetNoteText>
      <FormError error={error} />
    </SheetScroll>
  )
}
