import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {ConvoView} from '@/atproto/lexicon/chat'
import {Button, ButtonIcon, type ButtonProps, ButtonText} from '@/components/Button/Button'
import {useDialogControl} from '@/components/Dialog'
import {CircleX_Stroke2_Corner0_Rounded as CircleX} from '@/components/icons/CircleX'
import {Flag_Stroke2_Corner0_Rounded as Flag} from '@/components/icons/Flag'
import {PersonX_Stroke2_Corner0_Rounded_Large as PersonX} from '@/components/icons/PersonX'
import {Loader} from '@/components/Loader/Loader'
import * as Menu from '@/components/Menu'
import {ReportDialog, useReportDialogControl} from '@/components/moderation/report/ReportDialog'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import type {MirvakConversation} from '@/lib/messages/api/types'
import {useProfileShadow} from '@/state/cache/profile-shadow'
import {useLeaveChat} from '@/state/messages/useLeaveChat'
import {useProfileBlockMutationQueue} from '@/state/people/queries/profile/block'
import {AfterReportDialog} from '../reports/AfterReportDialog'
import {ReportConversationPrompt} from '../reports/ReportConversationPrompt'
import {useAcceptConversation} from './useAcceptConversation'

interface Common extends Omit<ButtonProps, 'label' | 'onPress' | 'children'> {
  convo?: ConvoView
  /** On the own chat; it counts where there is no other. */
  own?: MirvakConversation
  label?: string
  /** "conversation" on the conversation's own page. */
  currentScreen?: string
}

interface AcceptProps extends Common {
  onAcceptConvo?: () => void
  /** Takes back what `onAcceptConvo` did. */
  onError?: () => void
}

export function AcceptChatButton({
  convo,
  own,
  label,
  size = 'small',
  color = 'primary',
  currentScreen: _currentScreen,
  onAcceptConvo,
  onError,
  style,
  ...rest
}: AcceptProps) {
  const {t} = useLingui()
  const {accept, isPending} = useAcceptConversation({convo, own, onAcceptConvo, onError})
  const words = label ?? t`Accept`
  return (
    <Button
      testID="acceptChat"
      {...rest}
      label={words}
      size={size}
      color={color}
      style={[a.flex_1, style]}
      disabled={isPending}
      onPress={() => void accept()}
    >
      {isPending ? <ButtonIcon icon={Loader} /> : <ButtonText>{words}</ButtonText>}
    </Button>
  )
}

/** Leaves at once: there is nobody left to answer. */
export function DeleteChatButton({
  convo,
  own,
  label,
  size = 'tiny',
  color = 'secondary',
  currentScreen,
  ...rest
}: Common) {
  const {t} = useLingui()
  const leave = useLeaveChat({convo, own, currentScreen})
  const words = label ?? t`Delete the chat`
  return (
    <Button testID="deleteChat" {...rest} label={words} size={size} color={color} onPress={leave}>
      <ButtonText>{words}</ButtonText>
    </Button>
  )
}

interface RejectProps extends Common {
  /** Who asks. */
  profile: AnyProfileView
  showDeleteConvo?: boolean
  renderTrigger?: (trigger: Menu.TriggerChildProps) => ReactNode
}

/** The ways to say no: go, stay away, or tell the moderators. */
export function RejectMenu({
  convo,
  own,
  profile: held,
  label,
  size = 'small',
  color = 'secondary',
  showDeleteConvo = false,
  currentScreen,
  renderTrigger,
  style,
  ...rest
}: RejectProps) {
  const {t} = useLingui()
  const profile = useProfileShadow(held)
  const leave = useLeaveChat({convo, own, currentScreen})
  const [block] = useProfileBlockMutationQueue(profile)
  const reporting = useReportDialogControl()
  const after = useDialogControl()
  const words = label ?? t`Decline`
  const last = convo?.lastMessage
  const message =
    last?.$type === 'chat.zudi.convo.defs#messageView' && last.sender.did === profile.did
      ? last
      : undefined
  const blockAndLeave = async () => {
    try {
      await block()
      Toast.show(t`The account is blocked`, {type: 'success'})
      leave()
    } catch (error) {
      Toast.showError(error, t`That did not work. Please try again.`)
    }
  }
  return (
    <>
      <Menu.Root>
        <Menu.Trigger label={t`Ways to decline the request`}>
          {trigger =>
            renderTrigger?.(trigger) ?? (
              <Button
                {...rest}
                {...trigger.props}
                testID="rejectChat"
                label={trigger.props.accessibilityLabel}
                size={size}
                color={color}
                style={[a.flex_1, style]}
              >
                <ButtonText>{words}</ButtonText>
              </Button>
            )
          }
        </Menu.Trigger>
        <Menu.Outer>
          <Menu.Group>
            {showDeleteConvo && (
              <Menu.Item label={t`Delete the chat`} onPress={leave}>
                <Menu.ItemText>{t`Delete the chat`}</Menu.ItemText>
                <Menu.ItemIcon icon={CircleX} />
              </Menu.Item>
            )}
            <Menu.Item label={t`Block account`} onPress={() => void blockAndLeave()}>
              <Menu.ItemText>{t`Block account`}</Menu.ItemText>
              <Menu.ItemIcon icon={PersonX} />
            </Menu.Item>
            <Menu.Item label={t`Report`} onPress={reporting.open}>
              <Menu.ItemText>{t`Report`}</Menu.ItemText>
              <Menu.ItemIcon icon={Flag} />
            </Menu.Item>
          </Menu.Group>
        </Menu.Outer>
      </Menu.Root>
      {convo && message ? (
        <>
          <ReportDialog
            control={reporting}
            subject={{convoId: convo.id, message}}
            onAfterSubmit={after.open}
          />
          <AfterReportDialog
            control={after}
            params={{convoId: convo.id, message}}
            chat={{convo}}
            currentScreen={currentScreen}
          />
        </>
      ) : (
        <ReportConversationPrompt control={reporting} conversation={own} />
      )}
    </>
  )
}
