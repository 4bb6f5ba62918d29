import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import type {ConvoView} from '@/atproto/lexicon/chat'
import {Bubble_Stroke2_Corner2_Rounded as Bubble} from '@/components/icons/Bubble'
import {Mute_Stroke2_Corner0_Rounded as Mute} from '@/components/icons/Mute'
import {SpeakerVolumeFull_Stroke2_Corner0_Rounded as Unmute} from '@/components/icons/SpeakerVolumeFull'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import * as Prompt from '@/components/Prompt'
import {ACCENT_RAMP, STATUS_FILL, useTheme} from '@/components/theme'
import type {MirvakConversation} from '@/lib/messages/api/types'
import {useChatOperations} from '@/state/messages/useChatOperations'
import {LeaveConvoPrompt} from '../requests/LeaveConvoPrompt'
import {GestureActionView, type SwipeActions} from './GestureActionView'

interface Props {
  convo?: ConvoView
  own?: MirvakConversation
  children: ReactNode
}

/** Dragged to the right a chat counts as read, to the left it is muted or, further on, deleted. */
export function SwipeableChat({convo, own, children}: Props) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const {isMuted, mute, markRead} = useChatOperations({convo, own})
  const leaving = Prompt.usePromptControl({loadsLater: true})
  const [asks, setAsks] = useState(false)
  const isUnread = !!(convo?.unreadCount || own?.unreadCount)
  const actions: SwipeActions = {
    leftFirst: {
      threshold: 60,
      color: palette.contrast_500,
      icon: isMuted ? Unmute : Mute,
      label: isMuted ? t`Unmute` : t`Mute`,
      action: () => mute(!isMuted),
    },
    leftSecond: {
      threshold: 150,
      color: STATUS_FILL.danger,
      icon: Trash,
      label: own?.type === 'group' ? t`Leave` : t`Delete`,
      action() {
        setAsks(true)
        leaving.open()
      },
    },
    rightFirst: isUnread
      ? {
          threshold: 60,
          color: ACCENT_RAMP.primary_600,
          icon: Bubble,
          label: t({message: 'Read', context: 'Of a message'}),
          action: markRead,
        }
      : undefined,
  }
  return (
    <>
      <GestureActionView actions={actions}>{children}</GestureActionView>
      {asks && <LeaveConvoPrompt control={leaving} convo={convo} own={own} />}
    </>
  )
}
