/*
 * Gives each account in the mute and block lists its button. Both buttons take state and action
 * from useMuteAndBlock and draw them with the shared Turn. Muting, unmuting and unblocking happen
 * at once, while blocking goes through a prompt first.
 */
import {useLingui} from '@lingui/react/macro'
import type {ProfileView} from '@/atproto/lexicon/actor'
import {Button, ButtonText} from '@/components/Button/Button'
import {useDialogControl} from '@/components/Dialog'
import {BlockPrompt} from '@/components/moderation/BlockPrompt'
import {useMuteAndBlock} from '@/state/moderation/useMuteAndBlock'

interface Props {
  account: ProfileView
}

export function MuteButton({account}: Props) {
  const {t} = useLingui()
  const {isMuted, toggleMute} = useMuteAndBlock(account)
  return <Turn text={isMuted ? t`Unmute` : t`Mute`} onPress={toggleMute} />
}

export function BlockButton({account}: Props) {
  const {t} = useLingui()
  const question = useDialogControl()
  const {isBlocked, toggleBlock} = useMuteAndBlock(account)
  // Pressing Block merely opens the prompt, which gets the account and carries on from there. Once
  // the account counts as blocked, this branch goes away and the prompt with it.
  return isBlocked ? (
    <Turn text={t`Unblock`} onPress={toggleBlock} />
  ) : (
    <>
      <Turn text={t`Block`} onPress={question.open} />
      <BlockPrompt control={question} profile={account} />
    </>
  )
}

const Turn = ({text, onPress}: {text: string; onPress: () => void}) => (
  <Button label={text} size="small" color="secondary" onPress={onPress}>
    <ButtonText>{text}</ButtonText>
  </Button>
)
