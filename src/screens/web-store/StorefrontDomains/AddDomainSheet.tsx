/*
 * Asks a seller for a domain name in a sheet and adds it to the shop. What is typed goes through
 * domainOf first, and only a name that comes out of it reaches the mutation. The id of the result
 * goes to onAdded, and the function that closes the sheet is handed to send along with the job.
 * While the job runs, the busy flag locks the field.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import type * as Dialog from '@/components/Dialog'
import {EditSheet, useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {DialogForm, useSending} from '@/components/shop/seller-list/DialogForm'
import {Field} from '@/components/studio-kit/Field'
import {WEB_HOST} from '@/lib/links/hosts'
import {domainOf} from '@/lib/web-store/domain'
import {LONGEST_TYPED_DOMAIN} from '@/lib/web-store/limits'
import {useAddDomainMutation} from '@/state/web-store/queries/domains'

interface Props {
  control: Dialog.DialogControl
  /** Takes the id of the new name. */
  onAdded: (id?: string) => void
}

export const AddDomainSheet = (props: Props) => (
  <EditSheet fits control={props.control}>
    <Form {...props} />
  </EditSheet>
)

function Form({control, onAdded}: Props) {
  const {t} = useLingui()
  const {mutateAsync} = useAddDomainMutation()
  const {isBusy, error, send} = useSending()
  const [typed, setTyped] = useState('')
  const [isWrong, setWrong] = useState(false)
  // Blank space alone does not count as something unsaved.
  useEditUnsaved(!!typed.trim(), false, isBusy)
  const add = () => {
    const domain = domainOf(typed, WEB_HOST)
    // Nothing is sent for a name that cannot be read. The message stays until the next letter is
    // typed.
    if (!domain) return setWrong(true)
    send(async () => {
      const made = await mutateAsync({domain})
      // The answer may be empty, so the id can be undefined, which onAdded accepts.
      onAdded(made?.id)
    }, control.close)
  }
  return (
    <DialogForm
      title={t`Add a web address`}
      note={t`A name that you own. You will get two records for it.`}
      error={error}
      label={t`Add`}
      isBusy={isBusy}
      onSend={add}
    >
      <Field
        testID="domainName"
        autoFocus
        label={t`Web address`}
        placeholder="shop.example.com"
        keyboardType="url"
        value={typed}
        maxLength={LONGEST_TYPED_DOMAIN}
        error={isWrong ? t`Enter a name such as shop.example.com.` : undefined}
        editable={!isBusy}
        returnKeyType="done"
        onSubmitEditing={add}
        onChangeText={text => {
          setTyped(text)
          setWrong(false)
        }}
      />
    </DialogForm>
  )
}
