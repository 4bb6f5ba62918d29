import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {PLACED, useOnce} from '@/base/useOnce'
import {useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {ReasonChoice} from '@/components/orders/ReasonChoice'
import {useReturnReasonLabels} from '@/components/orders/useReturnLabels'
import {DialogForm} from '@/components/shop/seller-list/DialogForm'
import {Field} from '@/components/studio-kit/Field'
import * as Toast from '@/components/Toast'
import {textOf} from '@/lib/errors/texts'
import {LONGEST_RETURN_REASON} from '@/lib/orders/limits'
import {RETURN_REASONS, type ReturnReason, unsaidReason} from '@/lib/orders/return-reasons'
import {useOpenState} from '@/state/kept-forms'
import {useSureCreateReturnMutation} from '@/state/orders/queries/returns'
import {useTellFailure} from '@/state/shell/tell-failure'

interface Props {
  orderId: string
  /** Nothing is sent back: the file closes with the refund. */
  isFile: boolean
  onDone: () => void
}

const REASONS = Object.keys(RETURN_REASONS) as ReturnReason[]

/** Where a buyer asks whether a thing can go back. */
export function ReturnRequestDialog({orderId, isFile, onDone}: Props) {
  const {t} = useLingui()
  const labels = useReturnReasonLabels()
  const {mutateAsync} = useSureCreateReturnMutation()
  const {isBusy, once} = useOnce()
  const [reasonCategory, setCategory] = useOpenState<ReturnReason | undefined>(
    `return of ${orderId}: reason`,
    undefined,
  )
  const [words, setWords] = useOpenState(`return of ${orderId}`, '')
  const [trouble, setTrouble] = useState('')
  const {isHere, fail} = useTellFailure(setTrouble)
  useEditUnsaved(!!words.trim(), true, isBusy)

  const send = async () => {
    if (!reasonCategory) return setTrouble(t`Choose a reason first.`)
    setTrouble('')
    const notes = words.trim() || undefined
    const reason = notes ?? unsaidReason(reasonCategory)
    try {
      const {wasAsked} = await mutateAsync({orderId, reason, reasonCategory, notes})
      if (wasAsked) return fail(null, t`You have asked for this already.`)
      Toast.show(t`The shop was asked. You will hear from them here.`, {type: 'success'})
      if (isHere()) onDone()
      return PLACED
    } catch (error) {
      fail(error, textOf(error, t`The shop could not be asked.`))
    }
  }

  return (
    <DialogForm
      title={isFile ? t`Ask for your money back` : t`Send it back`}
      note={
        isFile
          ? t`The shop answers first. The file closes once the money is back.`
          : t`The shop answers first. Keep it until then.`
      }
      error={trouble}
      label={t`Ask the shop`}
      isBusy={isBusy}
      onSend={() => once(send)}
    >
      <ReasonChoice
        label={t`Why`}
        reasons={REASONS.map(key => ({key, label: labels[key]}))}
        chosen={reasonCategory}
        onChoose={setCategory}
      />
      <Field
        testID="returnWords"
        label={t`What happened`}
        optional
        multiline
        numberOfLines={3}
        placeholder={null}
        maxLength={LONGEST_RETURN_REASON}
        value={words}
        onChangeText={setWords}
      />
    </DialogForm>
  )
}
