import {useLingui} from '@lingui/react/macro'
import {useRef} from 'react'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {attempt} from '@/base/attempt'
import {useIsHere} from '@/base/useIsHere'
import * as Dialog from '@/components/Dialog'
import * as Toast from '@/components/Toast'
import type {MirvakConversation} from '@/lib/messages/api/types'
import {useOpenState} from '@/state/kept-forms'
import {useGroupChange} from '@/state/messages/queries/group'
import {SelectMembersStep} from './SelectMembersStep'

interface Props {
  control: Dialog.DialogControl
  group: Pick<MirvakConversation, 'id' | 'members'>
}

/** Brings more people into a group. */
export const AddMembersDialog = ({control, group}: Props) => (
  <Dialog.Outer control={control} testID="addMembersDialog" nativeOptions={{bottomInset: 0}}>
    <Body group={group} />
  </Dialog.Outer>
)

function Body({group: {id, members}}: Pick<Props, 'group'>) {
  const {t} = useLingui()
  const {close} = Dialog.useDialogContext()
  const [picked, setPicked] = useOpenState<AnyProfileView[]>(`new members of ${id}`, [])
  const {addMembers, isPending} = useGroupChange(id)
  const busy = useRef(false)
  const isHere = useIsHere()
  const add = async () => {
    if (busy.current) return
    busy.current = true
    await attempt(
      async () => {
        await addMembers(picked.map(({did}) => did))
        if (isHere()) close()
      },
      error => {
        busy.current = false
        Toast.showError(error, t`They could not be added. Please try again.`)
      },
    )
  }
  return (
    <SelectMembersStep
      title={t`Add people`}
      picked={picked}
      onChange={setPicked}
      excluded={members.map(({did}) => did)}
      action={{label: t`Add`, onPress: () => void add(), isPending}}
    />
  )
}
