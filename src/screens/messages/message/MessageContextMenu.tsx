/*
 * Draws the menu of a message and picks its entries by the state of the message. One that is
 * pending gets only what can be done on this device or tried again; a sent one gets reactions,
 * answers and the ways to delete or report it. The entries take the conversation's handlers from
 * the chat context, while reply, forward, retry and remove come in as props from the row.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Text as PlatformText, Pressable, View} from 'react-native'
import type {MessageView} from '@/atproto/lexicon/chat'
import * as ContextMenu from '@/components/ContextMenu'
import {useContextMenuContext} from '@/components/ContextMenu/context'
import {ArrowCornerDownRight_Stroke2_Corner2_Rounded as Reply} from '@/components/icons/ArrowCornerDownRight'
import {ArrowRotateClockwise_Stroke2_Corner0_Rounded as Again} from '@/components/icons/ArrowRotateClockwise'
import {ArrowShareRight_Stroke2_Corner2_Rounded as Forward} from '@/components/icons/ArrowShareRight'
import {Flag_Stroke2_Corner0_Rounded as Flag} from '@/components/icons/Flag'
import {PencilLine_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/PencilLine'
import {SquareBehindSquare4_Stroke2_Corner0_Rounded as Copy} from '@/components/icons/SquareBehindSquare4'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {useReading} from '@/components/kit/reading'
import {REACTIONS} from '@/components/posts/controls/reactions/ReactionPicker'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {hasAlreadyReacted} from '@/lib/messages/reactions'
import {copyText} from '@/platform/clipboard'
import {MessageChatProvider, useMessageChat} from './context'

/**
 * Either function may be missing, and its entry is then left out of the menu.
 */
export interface Failed {
  retry?: () => void
  remove?: () => void
}

interface Props {
  message: MessageView
  /** It is still on its way, or has not gone out: there is nothing to answer yet. */
  isPending?: boolean
  /**
   * Looked at only while isPending is set: the menu of a sent message does not read it.
   */
  failed?: Failed
  onReply: () => void
  onForward: () => void
  children: (trigger: {IS_NATIVE: true; control: ContextMenu.ContextMenuControl}) => ReactNode
}

/** What can be done with a message, when it is held. */
export function MessageContextMenu({children, ...menu}: Props) {
  const {t} = useLingui()
  // Read outside the menu and handed in again below, because OfSent and Emojis call
  // useMessageChat() themselves.
  const chat = useMessageChat()
  const {text} = menu.message
  return (
    <ContextMenu.Root>
      <ContextMenu.Trigger label={t`Message: ${text}`}>{children}</ContextMenu.Trigger>
      <ContextMenu.Outer>
        {/* It opens above the page, out of the conversation's reach. */}
        <MessageChatProvider value={chat}>
          {menu.isPending ? <OfUnsent {...menu} /> : <OfSent {...menu} />}
        </MessageChatProvider>
      </ContextMenu.Outer>
    </ContextMenu.Root>
  )
}

type Entries = Omit<Props, 'children'>

/**
 * A message still on its way has no failed record, so it offers at most Copy. One that failed adds
 * Try again and Delete, which here calls the row's own remove function and not the chat's
 * onDelete.
 */
function OfUnsent({message, failed}: Entries) {
  const {t} = useLingui()
  return (
    <>
      {failed?.retry && <Entry icon={Again} label={t`Try again`} onPress={failed.retry} />}
      {!!message.text && <CopyEntry text={message.text} />}
      {failed?.remove && <Entry icon={Trash} label={t`Delete`} onPress={failed.remove} />}
    </>
  )
}

/**
 * Which entries appear depends on three things: whose message it is, whether the backend is 'own',
 * and whether there is text. Your own photo without words in an 'own' chat gets Reply, Forward and
 * both ways to delete, but no Copy, Edit or Report. Somebody else's text in another backend gets
 * Forward, Copy, Delete for me and Report.
 */
function OfSent({message, onReply, onForward}: Entries) {
  const {t} = useLingui()
  const {backend, userDid, onEdit, onDelete, onReport} = useMessageChat()
  const isMine = message.sender.did === userDid
  const isOwnChat = backend === 'own'
  // Editing and deleting for everybody need both: your own message, and a chat of the 'own'
  // backend.
  const isMineHere = isMine && isOwnChat
  return (
    <>
      <Emojis message={message} />
      {isOwnChat && <Entry icon={Reply} label={t`Reply`} onPress={onReply} />}
      <Entry icon={Forward} label={t`Forward`} onPress={onForward} />
      {!!message.text && <CopyEntry text={message.text} />}
      {isMineHere && !!message.text && (
        <Entry icon={Pencil} label={t`Edit`} onPress={() => onEdit(message)} />
      )}
      <Entry icon={Trash} label={t`Delete for me`} onPress={() => onDelete(message, false)} />
      {isMineHere && (
        <Entry
          icon={Trash}
          label={t`Delete for everybody`}
          onPress={() => onDelete(message, true)}
        />
      )}
      {!isMine && <Entry icon={Flag} label={t`Report`} onPress={() => onReport(message)} />}
    </>
  )
}

function CopyEntry({text}: {text: string}) {
  const {t} = useLingui()
  const copy = async () => {
    // Awaited first, so that "Copied" is not shown if the copying throws.
    await copyText(text)
    Toast.show(t`Copied`, {type: 'success'})
  }
  return <Entry icon={Copy} label={t`Copy`} onPress={() => void copy()} />
}

interface EntryProps {
  icon: Parameters<typeof ContextMenu.ItemIcon>[0]['icon']
  label: string
  onPress: () => void
}

const Entry = ({icon, label, onPress}: EntryProps) => (
  <ContextMenu.Item label={label} onPress={onPress}>
    <ContextMenu.ItemText>{label}</ContextMenu.ItemText>
    <ContextMenu.ItemIcon icon={icon} />
  </ContextMenu.Item>
)

/**
 * Width and height of one emoji's round ground. While pressed it is drawn at 1.2 times the size,
 * 45.6 instead of 38; a transform does not change the layout, so its neighbours stay where they
 * are.
 */
const SEAT = 38

function Emojis({message}: {message: MessageView}) {
  // The reaction is handed to control.close() as its callback and not called beside it, which ties
  // it to the closing of the menu.
  const {control} = useContextMenuContext()
  const {atoms} = useTheme()
  const {userDid, onReact} = useMessageChat()
  const reading = useReading()
  return (
    <View
      style={[
        reading.row,
        a.justify_between,
        a.px_sm,
        a.py_sm,
        a.border_b,
        atoms.border_contrast_low,
      ]}
    >
      {REACTIONS.map(emoji => {
        // Only marks the emoji as chosen. Whether a press adds or removes is worked out again in
        // onReact.
        const isMine = hasAlreadyReacted(message, userDid, emoji)
        return (
          <Pressable
            key={emoji}
            accessibilityRole="button"
            accessibilityLabel={emoji}
            aria-selected={isMine}
            onPress={() => control.close(() => onReact(message, emoji))}
            style={({pressed}) => [
              a.align_center,
              a.justify_center,
              a.rounded_full,
              {width: SEAT, height: SEAT, transform: [{scale: pressed ? 1.2 : 1}]},
              isMine && atoms.bg_contrast_100,
            ]}
          >
            <PlatformText style={[atoms.text, {fontSize: 24}]}>{emoji}</PlatformText>
          </Pressable>
        )
      })}
    </View>
  )
}
