import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useOnce} from '@/base/useOnce'
import * as Dialog from '@/components/Dialog'
import {useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {DialogForm} from '@/components/shop/seller-list/DialogForm'
import {Field} from '@/components/studio-kit/Field'
import {writePrice} from '@/lib/currency/currency'
import {textOf} from '@/lib/errors/texts'
import {readNumber} from '@/lib/numbers/read'
import {LONGEST_PRICE} from '@/lib/trade/limits'
import {useOpenState} from '@/state/kept-forms'
import {useTellFailure} from '@/state/shell/tell-failure'

interface Props {
  /** Of what: what is typed is kept under it. */
  name: string
  left: number
  currency?: string
  failed: string
  /** Gives false where nothing went back, and the form stays. */
  onSend: (amount: number, shown: string) => Promise<unknown>
}

/** How much of what was paid goes back. */
export function RefundPartForm({name, left, currency = '', failed, onSend}: Props) {
  const {t} = useLingui()
  const {close} = Dialog.useDialogContext()
  const {isBusy, once} = useOnce()
  const [typed, setTyped] = useOpenState(`part of ${name} given back`, '')
  const [trouble, setTrouble] = useState<string>()
  const {isHere, fail} = useTellFailure(setTrouble)
  useEditUnsaved(!!typed.trim(), true, isBusy)
  const amount = readNumber(typed, currency)
  const price = writePrice(left, currency)
  const isFine = amount !== undefined && amount > 0 && amount < left
  const shown = isFine ? writePrice(amount, currency) : ''

  const send = async () => {
    if (!isFine) return setTrouble(t`Enter an amount above 0 and below ${price}.`)
    setTrouble(undefined)
    try {
      if ((await onSend(amount, shown)) !== false && isHere()) close()
    } catch (error) {
      fail(error, textOf(error, failed))
    }
  }
  return (
    <DialogForm
      title={t`Give back a part`}
      note={t`Of ${price}`}
      error={trouble}
      label={shown ? t`Refund ${shown}` : t`Refund`}
      isBusy={isBusy}
      onSend={() => once(send)}
    >
      <Field
        testID="partAmount"
        autoFocus
        label={t`Amount`}
        prefix={currency}
        placeholder={null}
        keyboardType="decimal-pad"
        maxLength={LONGEST_PRICE}
        value={typed}
        onChangeText={setTyped}
      />
    </DialogForm>
  )
}
