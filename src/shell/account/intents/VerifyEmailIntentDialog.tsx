import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {CircleCheck_Stroke2_Corner0_Rounded as Check} from '@/components/icons/CircleCheck'
import {useAnnounced} from '@/components/kit/announced'
import {Loader} from '@/components/Loader/Loader'
import {AskMirvakStill} from '@/components/star/drawing'
import {H3, P} from '@/components/Text/Text'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {forceLTR} from '@/lib/strings/text'
import {useConfirmEmail} from '@/state/account/email/requests'
import {useSession} from '@/state/session'
import {useIntentDialogs} from './dialogs'

/** Opens on a link from a mail, as soon as somebody is signed in. */
export function VerifyEmailIntentDialog() {
  const {
    verifyEmailDialogControl: control,
    verifyEmailState: link,
    setVerifyEmailState: setLink,
  } = useIntentDialogs()
  const did = useSession().currentAccount?.did
  const open = useEffectEvent(control.open)
  const isWanted = !!link && !!did
  useEffect(() => {
    if (isWanted) open()
  }, [isWanted])
  return (
    <Dialog.Outer
      control={control}
      nativeOptions={{preventExpansion: true}}
      onClose={() => setLink(undefined)}
    >
      <Dialog.Handle />
      {/* What was answered to one account is not for the next. */}
      <Inner key={did} code={link?.code ?? ''} />
    </Dialog.Outer>
  )
}

/** Anybody can send such a link, so it does nothing before a press, and shows whose address it is. */
function Inner({code}: {code: string}) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const {success, danger} = useStatusColors()
  const {close} = Dialog.useDialogContext()
  const {currentAccount} = useSession()
  const confirm = useConfirmEmail()
  const email = forceLTR(currentAccount?.email ?? '')
  const isDone = confirm.isSuccess || !!currentAccount?.emailConfirmed
  const failure =
    confirm.error && !isDone
      ? failureText(confirm.error, t`This link has expired. Ask for a new e-mail.`)
      : undefined
  useAnnounced(failure)
  return (
    <Dialog.ScrollableInner label={t`Confirm your e-mail address`}>
      <View style={[a.align_center, a.gap_md, a.pb_xl]}>
        {isDone ? <Check size={56} style={{color: success}} /> : <AskMirvakStill size={56} />}
        <H3 style={a.text_center}>
          {isDone ? t`Your address is confirmed` : t`Confirm your e-mail address`}
        </H3>
        <P style={[a.text_center, text_contrast_medium]}>
          {isDone ? email : t`Is ${email} yours? Then confirm it, and you can always get back in.`}
        </P>
        {failure && (
          <P accessibilityRole="alert" style={[a.text_center, {color: danger}]}>
            {failure}
          </P>
        )}
      </View>
      {isDone ? (
        <Button label={t`Done`} size="large" color="primary" onPress={() => close()}>
          <ButtonText>{t`Done`}</ButtonText>
        </Button>
      ) : (
        <View style={a.gap_sm}>
          <Button
            label={t`Confirm`}
            size="large"
            color="primary"
            disabled={confirm.isPending}
            onPress={() => confirm.mutate({token: code})}
          >
            <ButtonText>{t`Confirm`}</ButtonText>
            {confirm.isPending && <ButtonIcon icon={Loader} />}
          </Button>
          <Button label={t`Not now`} size="large" color="secondary" onPress={() => close()}>
            <ButtonText>{t`Not now`}</ButtonText>
          </Button>
        </View>
      )}
    </Dialog.ScrollableInner>
  )
}

const failureText = (error: Error, outdated: string) =>
  /token/i.test(error.message) ? outdated : cleanError(error)
