import {useLingui} from '@lingui/react/macro'
import {useOnce} from '@/base/useOnce'
import {Clipboard_Stroke2_Corner2_Rounded as Copy} from '@/components/icons/Clipboard'
import {Pin_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/Pin'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {MirvakSheet, SheetGroup, SheetHead, SheetRow, SheetScroll} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import {useTheme} from '@/components/theme'
import {copyText} from '@/platform/clipboard'
import type {RoomLine} from '@/state/live/lines'
import {useDeleteChatMessageMutation, usePinCommentMutation} from '@/state/live/queries/chat'
import {useIsLeading} from '@/state/live/useIsLeading'

interface Props {
  /** Whose actions are shown; it may be gone while the sheet leaves. */
  line: RoomLine | undefined
  open: boolean
  streamId: string
  isOwn: boolean
  isHost: boolean
  onDropped: (id: string) => void
  onClose: () => void
}

/** What can be done with a line. */
export function LineSheet({line, open, onClose, ...rest}: Props) {
  const {t} = useLingui()
  return (
    <MirvakSheet open={open} onClose={onClose} label={t`Comment`} testID="liveLineSheet">
      {line && <Actions line={line} onClose={onClose} {...rest} />}
    </MirvakSheet>
  )
}

type ActionsProps = Omit<Props, 'line' | 'open'> & {line: RoomLine}

function Actions({line, streamId, isOwn, isHost, onDropped, onClose}: ActionsProps) {
  const {t} = useLingui()
  const isLeading = useIsLeading(streamId, isHost)
  const {palette} = useTheme()
  const {once} = useOnce()
  const pin = usePinCommentMutation()
  const remove = useDeleteChatMessageMutation()
  const isSent = !line.isPending && !line.hasFailed
  const named = {streamId, messageId: line.id}
  const doing = (act: () => Promise<unknown>) => () =>
    once(async () => {
      onClose()
      try {
        await act()
      } catch (error) {
        Toast.showError(error)
      }
    })

  return (
    <SheetScroll fit>
      <SheetHead title={t`Comment`} />
      <SheetGroup>
        <SheetRow
          icon={Copy}
          chevron={false}
          label={t`Copy`}
          onPress={doing(async () => {
            await copyText(line.text)
            Toast.show(t`Copied`)
          })}
        />
        {isLeading && isSent && (
          <SheetRow
            icon={Pin}
            chevron={false}
            label={t`Pin`}
            note={t`Everybody sees it above the chat.`}
            onPress={doing(() => pin.mutateAsync(named))}
          />
        )}
        {(isLeading || isOwn) && !line.isPending && (
          <SheetRow
            icon={Trash}
            tint={palette.negative_500}
            chevron={false}
            label={t`Delete`}
            onPress={doing(async () => {
              if (isSent) await remove.mutateAsync(named)
              onDropped(line.id)
            })}
          />
        )}
      </SheetGroup>
    </SheetScroll>
  )
}
