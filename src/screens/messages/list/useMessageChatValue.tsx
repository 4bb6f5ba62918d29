/*
 * Builds the record through which the rows of a conversation act on a message, together with the
 * dialogs that some of those acts need. A reaction goes straight to the chat actions. Editing,
 * deleting and reporting first put the row's message into state and then open their dialog, so one
 * set of dialogs serves the whole list.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import type {MessageView} from '@/atproto/lexicon/chat'
import {attempt} from '@/base/attempt'
import {useStable} from '@/base/useStable'
import {useDialogControl} from '@/components/Dialog'
import * as Toast from '@/components/Toast'
import {hasAlreadyReacted, hasReachedReactionLimit} from '@/lib/messages/reactions'
import {useIsBlocked} from '@/state/people/queries/my-accounts/avoided'
import type {Member, MessageChat} from '../message/context'
import {DeletePrompt, EditDialog} from '../message/MessageDialogs'
import {ReportMessage} from '../reports/ReportMessage'
import type {ChatActions} from './chat-actions'

interface Options {
  chatActions: ChatActions
  convoId: string
  userDid: string
  members: readonly Member[]
  isRequest: boolean
  isGroupChat: boolean
  onWatch: () => () => void
}

/** What can be done with any message of the list, and the dialogs that it takes. */
export function useMessageChatValue({
  chatActions,
  convoId,
  userDid,
  members,
  isRequest,
  isGroupChat,
  onWatch,
}: Options): {
  chat: MessageChat
  dialogs: ReactNode
} {
  const {t} = useLingui()
  const isBlocked = useIsBlocked()
  const editControl = useDialogControl()
  const deleteControl = useDialogControl()
  // The report dialog is drawn only once a message is set, so on the first report open() is called
  // before the dialog is mounted.
  const reportControl = useDialogControl({loadsLater: true})
  // Undefined until somebody first edits, deletes or reports. It is not emptied when a dialog
  // closes, so it names the last message chosen.
  const [message, setMessage] = useState<MessageView>()
  const [forEveryone, setForEveryone] = useState(false)

  // The rows keep the functions that they were first given, and so are not drawn again for each message.
  const onReact = useStable(async (to: MessageView, emoji: string) => {
    // Settled before the request goes out, so that the words shown on a failure fit what was
    // tried, even if the message changes meanwhile.
    const isMine = hasAlreadyReacted(to, userDid, emoji)
    await attempt(
      async () => {
        // The same emoji a second time takes the reaction back. The limit is asked only when
        // adding, so somebody who has reached it can still remove one; an addition beyond it sends
        // nothing.
        if (isMine) await chatActions.removeReaction?.(to, emoji)
        else if (!hasReachedReactionLimit(to, userDid)) await chatActions.addReaction?.(to, emoji)
      },
      () => {
        if (isMine) Toast.show(t`Your reaction could not be removed.`)
        else Toast.show(t`Your reaction could not be added.`, {type: 'error'})
      },
    )
  })
  const onEdit = useStable((which: MessageView) => {
    setMessage(which)
    editControl.open()
  })
  const onDelete = useStable((which: MessageView, isForEveryone: boolean) => {
    setMessage(which)
    // Set together with the message: the prompt takes its words from this flag, and remove() hands
    // the same flag on, so what was asked is what is done.
    setForEveryone(isForEveryone)
    deleteControl.open()
  })
  const onReport = useStable((which: MessageView) => {
    setMessage(which)
    reportControl.open()
  })
  const remove = async () => {
    if (!message) return
    await attempt(
      async () => chatActions.deleteMessage?.(message.id, forEveryone),
      error => Toast.showError(error, t`The message could not be deleted.`),
    )
  }
  const {backend} = chatActions
  return {
    // Each by its name: of the rest of the options there is a new record with every message, and all rows read this.
    chat: {
      backend,
      convoId,
      userDid,
      members,
      isRequest,
      onWatch,
      isUnheard: isGroupChat ? isBlocked : undefined,
      onReact,
      onEdit,
      onDelete,
      onReport,
    },
    dialogs: (
      <>
        <EditDialog
          control={editControl}
          message={message}
          onSave={async text => !!message && !!(await chatActions.editMessage?.(message.id, text))}
        />
        <DeletePrompt
          control={deleteControl}
          forEveryone={forEveryone}
          onDelete={() => void remove()}
        />
        {message && (
          <ReportMessage
            control={reportControl}
            isOwn={backend === 'own'}
            params={{convoId, message}}
          />
        )}
      </>
    ),
  }
}
