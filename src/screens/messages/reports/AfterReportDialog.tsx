import {useLingui} from '@lingui/react/macro'
import {memo, useRef, useState} from 'react'
import {View} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {MessageView} from '@/atproto/lexicon/chat'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import * as Toggle from '@/components/forms/Toggle'
import {Loader} from '@/components/Loader/Loader'
import {AtRest} from '@/components/layer/Layer'
import {useGoesOn} from '@/components/moderation/BlockPrompt'
import {H3, P} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {isOwnConvoId} from '@/lib/messages/choice'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {useProfileShadow} from '@/state/cache/profile-shadow'
import {type ChatParts, useLeaveChat} from '@/state/messages/useLeaveChat'
import {useProfileBlockMutationQueue} from '@/state/people/queries/profile/block'
import {useProfileQuery} from '@/state/people/queries/profile/query'

export interface AfterReportParams {
  /** The reported message. */
  message: Pick<MessageView, 'sender'>
  convoId: string
}

interface Props {
  control: Dialog.DialogControl
  params: AfterReportParams
  /** "conversation" on the conversation's own page. */
  currentScreen?: string
  /** The conversation as both services know it, where that is at hand. */
  chat?: Pick<ChatParts, 'convo' | 'own'>
}

/** What else one may want to do about somebody whose message one has reported. */
export const AfterReportDialog = memo(function BlockOrDeleteDialogInner({
  control,
  params,
  currentScreen,
  chat,
}: Props) {
  const {t} = useLingui()
  const {convoId} = params
  const known = chat ?? (isOwnConvoId(convoId) ? {own: {id: convoId}} : {convo: {id: convoId}})
  // Asked for here: in the sheet there is no screen to close.
  const leave = useLeaveChat({...known, currentScreen})
  return (
    <Dialog.Outer control={control} nativeOptions={{preventExpansion: true}}>
      <Dialog.Handle />
      <Dialog.ScrollableInner label={t`What to do next`}>
        <Body did={params.message.sender.did} isGroup={known.own?.type === 'group'} leave={leave} />
        <Dialog.Close />
      </Dialog.ScrollableInner>
    </Dialog.Outer>
  )
})

interface BodyProps {
  did: string
  isGroup: boolean
  leave: () => void
}

function Body({did, ...rest}: BodyProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {close} = Dialog.useDialogContext()
  const {data: profile, isPending} = useProfileQuery({did})
  if (profile) return <DoneStep profile={profile} {...rest} />
  if (isPending) {
    return (
      <View style={[a.w_full, a.align_center, a.py_3xl]}>
        <Loader size="xl" />
      </View>
    )
  }
  return (
    <View style={a.gap_lg}>
      <View style={a.gap_xs}>
        <H3>{t`Your report was sent`}</H3>
        <P style={atoms.text_contrast_medium}>
          {t`We could not find out more about this account.`}
        </P>
      </View>
      <Button label={t`Close`} size="small" color="secondary" onPress={() => close()}>
        <ButtonText>{t`Close`}</ButtonText>
      </Button>
    </View>
  )
}

type Step = 'block' | 'leave'

interface DoneProps extends Omit<BodyProps, 'did'> {
  profile: AnyProfileView
}

function DoneStep({profile: held, isGroup, leave}: DoneProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {close} = Dialog.useDialogContext()
  const profile = useProfileShadow(held)
  const [block] = useProfileBlockMutationQueue(profile)
  const isBlocked = !!profile.viewer?.blocking
  // One person's message is no reason to leave all the others.
  const [steps, setSteps] = useState<string[]>(isGroup ? ['block'] : ['block', 'leave'])
  const busy = useRef(false)
  const goesOn = useGoesOn(profile.did)
  const willBlock = steps.includes('block') && !isBlocked
  const name = createSanitizedDisplayName(profile)
  const options: [step: Step, label: string][] = [
    ...(isBlocked ? [] : [['block', t`Block ${name}`] as [Step, string]]),
    ['leave', isGroup ? t`Leave the group` : t`Delete the chat`],
  ]
  const finish = () => {
    if (busy.current) return
    busy.current = true
    close(() => {
      if (willBlock) {
        block().then(
          () => Toast.show(t`${name} is blocked`, {type: 'success'}),
          error => Toast.showError(error, t`That did not work. Please try again.`),
        )
      }
      if (steps.includes('leave')) leave()
    })
  }
  return (
    <AtRest of={willBlock ? goesOn : []} style={a.gap_lg}>
      <View style={a.gap_xs}>
        <H3>{t`Your report was sent`}</H3>
        <P style={atoms.text_contrast_medium}>{t`Is there something else that we should do?`}</P>
      </View>
      <Toggle.Group label={t`What to do next`} type="checkbox" values={steps} onChange={setSteps}>
        <View style={a.gap_sm}>
          {options.map(([step, label]) => (
            <Toggle.Item
              key={step}
              name={step}
              label={label}
              style={[a.justify_between, a.rounded_lg, a.px_lg, a.py_md, atoms.bg_contrast_50]}
            >
              <Toggle.LabelText>{label}</Toggle.LabelText>
              <Toggle.Switch />
            </Toggle.Item>
          ))}
        </View>
      </Toggle.Group>
      {willBlock && goesOn.length > 0 && (
        <P style={atoms.text_contrast_medium}>{goesOn.join('\n\n')}</P>
      )}
      <Button
        testID="afterReportDone"
        label={t`Done`}
        color="primary"
        size="large"
        onPress={finish}
      >
        <ButtonText>{t`Done`}</ButtonText>
      </Button>
    </AtRest>
  )
}
