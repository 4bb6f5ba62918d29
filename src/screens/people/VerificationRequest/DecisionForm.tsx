/*
 * Asks an administrator for a decision and a reason, and saves them. The outer component mounts
 * the form once there is a request; the form keeps both answers under keys made from the id of
 * that request. Save checks them first and then runs the mutation through `send`. Success closes
 * the sheet and shows a toast; failure calls `onFail` and is passed on to `send`.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import * as Dialog from '@/components/Dialog'
import {EditSheet, useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {useRow} from '@/components/kit/row'
import {DialogForm, useSending} from '@/components/shop/seller-list/DialogForm'
import {Field} from '@/components/studio-kit/Field'
import {nameOf} from '@/components/studio-kit/names'
import {Pill} from '@/components/studio-kit/pills'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import type {Review, VerificationRequest} from '@/lib/people/api/badges'
import {isolated} from '@/lib/strings/text'
import {useOpenState} from '@/state/kept-forms'
import {useReviewVerificationMutation} from '@/state/people/queries/badges'

interface Props {
  control: Dialog.DialogControl
  /**
   * Undefined until somebody has pressed the button of a card; the sheet has no content until
   * then.
   */
  request?: VerificationRequest
  /** It was not saved: somebody else may have decided meanwhile. */
  onFail: () => Promise<unknown>
}

/** Where an administrator decides on a request. */
export const DecisionForm = ({control, request, onFail}: Props) => (
  <EditSheet control={control} testID="decisionForm">
    {request && <Form request={request} onFail={onFail} />}
  </EditSheet>
)

interface FormProps extends Pick<Props, 'onFail'> {
  request: VerificationRequest
}

function Form({request, onFail}: FormProps) {
  const {t} = useLingui()
  const row = useRow()
  const {close} = Dialog.useDialogContext()
  const {mutateAsync} = useReviewVerificationMutation()
  const {isBusy, error, send} = useSending()
  const {id, status, display_name, handle, text} = request
  // The id keeps the answers to different requests apart. For the id 7 the decision is kept under
  // 'decision on 7' and the reason under 'decision on 7: why'.
  const about = `decision on ${id}`
  const [decision, setDecision] = useOpenState<Review['decision'] | undefined>(about, undefined)
  const [reason, setReason] = useOpenState(`${about}: why`, '')
  // Turns true at the first Save, so nobody is told about a missing answer before trying. From
  // then on the messages follow the answers at each render.
  const [isChecked, setChecked] = useState(false)
  // A chosen decision counts as unsaved work, and so does a reason, unless it is nothing but
  // spaces.
  useEditUnsaved(!!decision || !!reason.trim(), true, isBusy)
  const name = isolated(nameOf(display_name, handle) ?? t`Somebody`)
  const decisions: {key: Review['decision']; label: string}[] = [
    {key: 'approved', label: t`Approve`},
    {key: 'rejected', label: t`Decline`},
  ]
  // Put in front of the other two, and offered just while the request is pending: one that is
  // under review already can be approved or declined.
  if (status === 'pending') decisions.unshift({key: 'under_review', label: t`Look into it`})
  // Declining is the one decision that needs a reason, and spaces do not count as one.
  const lacksReason = decision === 'rejected' && !reason.trim()
  const save = () => {
    setChecked(true)
    // `setChecked` has run before this return, so the next render shows which answer is missing.
    if (!decision || lacksReason) return
    send(
      () =>
        mutateAsync({id, decision, reason: reason.trim()}).catch(failure => {
          // Started but not awaited, so the error does not wait until the list has loaded again.
          void onFail()
          // Thrown again to keep the promise rejected. Without it the promise would resolve, and a
          // failed save would pass for a saved one.
          throw failure
        }),
      () => close(() => Toast.show(t`The decision is saved`, {type: 'success'})),
    )
  }
  return (
    <DialogForm
      title={t`The request from ${name}`}
      note={text}
      error={isChecked && !decision ? t`Choose what to do with it.` : error}
      label={t`Save`}
      isBusy={isBusy}
      onSend={save}
    >
      <View style={[row, a.flex_wrap, a.gap_sm]}>
        {decisions.map(({key, label}) => (
          <Pill
            key={key}
            testID={`decision-${key}`}
            label={label}
            selected={key === decision}
            onPress={() => setDecision(key)}
          />
        ))}
      </View>
      <Field
        testID="decisionReason"
        multiline
        optional={decision !== 'rejected'}
        label={t`Reason`}
        placeholder={null}
        helper={t`They read it with your decision.`}
        error={isChecked && lacksReason ? t`Say why it is declined.` : undefined}
        value={reason}
        editable={!isBusy}
        onChangeText={setReason}
      />
    </DialogForm>
  )
}
