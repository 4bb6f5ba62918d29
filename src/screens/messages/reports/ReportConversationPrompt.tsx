import {useLingui} from '@lingui/react/macro'
import type {DialogControl} from '@/components/Dialog'
import * as Prompt from '@/components/Prompt'
import type {ChatMember} from '@/lib/messages/api/types'
import {isMirvakConvoActive} from '@/lib/messages/view'
import {useMirvakConvoOptional} from '@/state/messages/own/provider'
import {useSession} from '@/state/session'
import {MirvakReportDialog} from './MirvakReportDialog'

interface Conversation {
  id: string
  type?: string
  members: readonly ChatMember[]
}

interface Props {
  control: DialogControl
  /** For whoever has none open: a row of the list. */
  conversation?: Conversation
}

/** Reports a whole conversation of the own chat. On the network's chat only its messages can be. */
export function ReportConversationPrompt({control, conversation}: Props) {
  const {t} = useLingui()
  const did = useSession().currentAccount?.did
  const open = useMirvakConvoOptional()
  const convo = conversation ?? (open && isMirvakConvoActive(open) ? open.convo : undefined)
  const others = convo?.members.filter(member => member.did !== did) ?? []
  if (convo?.id && others.length) {
    return (
      <MirvakReportDialog
        control={control}
        params={{convoId: convo.id, reportedDid: others[0]!.did}}
        members={convo.type === 'group' ? others : undefined}
      />
    )
  }
  return (
    <Prompt.Basic
      control={control}
      title={t`Report a message`}
      description={t`Open the chat, hold the message that is wrong and choose “Report”. It tells us what happened.`}
      confirmButtonCta={t`I understand`}
      onConfirm={() => {}}
      showCancel={false}
    />
  )
}
