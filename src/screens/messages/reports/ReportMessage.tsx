import {type DialogControl, useDialogControl} from '@/components/Dialog'
import {ReportDialog} from '@/components/moderation/report/ReportDialog'
import {useNetworkConvoOptional} from '@/state/messages/network/provider'
import {useOwnConvoPart} from '@/state/messages/own/provider'
import {AfterReportDialog, type AfterReportParams} from './AfterReportDialog'
import {MirvakReportDialog} from './MirvakReportDialog'

interface Props {
  control: DialogControl
  /** The own chat serves the conversation, and gets the report. */
  isOwn: boolean
  params: AfterReportParams & {message: {id: string}}
}

/** Reports a message, and then offers what else can be done about its sender. */
export function ReportMessage({control, isOwn, params}: Props) {
  const after = useDialogControl()
  const convo = useNetworkConvoOptional()?.convo
  const own = useOwnConvoPart(({convo}) => convo)
  const {convoId, message} = params
  // A group's is only made up for the views: the network's chat doesn't know it.
  const chat = {convo: own?.type === 'group' ? undefined : convo, own}
  return (
    <>
      {isOwn ? (
        <MirvakReportDialog
          control={control}
          params={{convoId, reportedDid: message.sender.did, messageId: message.id}}
          onSent={after.open}
        />
      ) : (
        <ReportDialog control={control} subject={params} onAfterSubmit={after.open} />
      )}
      <AfterReportDialog control={after} params={params} chat={chat} currentScreen="conversation" />
    </>
  )
}
