import {useLingui} from '@lingui/react/macro'
import type {DialogControl} from '@/components/Dialog'
import * as Prompt from '@/components/Prompt'
import {type ChatParts, useLeaveChat} from '@/state/messages/useLeaveChat'

/** Asks before a conversation is left. */
export function LeaveConvoPrompt({control, ...chat}: ChatParts & {control: DialogControl}) {
  const {t} = useLingui()
  const leave = useLeaveChat(chat)
  const isGroup = chat.own?.type === 'group'
  return (
    <Prompt.Basic
      control={control}
      title={isGroup ? t`Leave this group?` : t`Delete this chat?`}
      description={
        isGroup
          ? t`You will not see what is written there any more.`
          : t`All that was written in it will be gone for you. The other person keeps it.`
      }
      confirmButtonCta={isGroup ? t`Leave` : t`Delete`}
      confirmButtonColor="negative"
      onConfirm={leave}
    />
  )
}
