import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {MIRVAK_SERVICE} from '@/atproto/services'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {AtRest} from '@/components/layer/Layer'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {deleteAccount} from '@/lib/api/mirvak/users'
import {textOf} from '@/lib/errors/texts'
import {isSameOrigin} from '@/lib/links/urls'
import {logger} from '@/logger'
import {useSession, useSessionApi} from '@/state/session'
import {catchSecondTap} from '@/state/shell/layers'
import {useTellFailure} from '@/state/shell/tell-failure'
import {DialogPage} from '../email/DialogPage'
import {useWhatGoes} from './useWhatGoes'

/** Leads through deleting the account: what goes, and whether that is really meant. */
export function DeleteAccountDialog({control}: {control: Dialog.DialogControl}) {
  return (
    <Dialog.Outer
      control={control}
      nativeOptions={{preventExpansion: true}}
      testID="deleteAccountDialog"
    >
      <Dialog.Handle />
      <Inner />
    </Dialog.Outer>
  )
}

/** The account was deleted before. */
const GONE = 410

function Inner() {
  const {t} = useLingui()
  const {close} = Dialog.useDialogContext()
  const {currentAccount} = useSession()
  const {removeAccount} = useSessionApi()
  const {isBusy, once} = useOnce()
  const goes = useWhatGoes()
  const {selfStart} = useReading()
  const [isSure, setIsSure] = useState(false)
  const [error, setError] = useState('')
  const {fail} = useTellFailure(setError)
  const service = currentAccount?.service ?? MIRVAK_SERVICE
  const isOurs = isSameOrigin(service, MIRVAK_SERVICE)
  const host = new URL(service).hostname

  // The last button stands where this one was: a double tap must not reach it.
  const goOn = () => {
    catchSecondTap()
    setIsSure(true)
  }
  const erase = async () => {
    setError('')
    try {
      await deleteAccount()
    } catch (failure) {
      if (!(failure instanceof MirvakApiError && failure.status === GONE)) {
        logger.error('The account was not deleted', {safeMessage: String(failure)})
        return fail(
          failure,
          textOf(failure, t`Your account could not be deleted. Please try again.`),
        )
      }
    }
    // Somebody else may be signed in by now.
    if (currentAccount) removeAccount(currentAccount)
    Toast.show(t`Your account is deleted`, {type: 'success'})
  }

  const stay = (
    <Button
      label={t`Keep the account`}
      size="large"
      color="secondary"
      disabled={isBusy}
      onPress={() => close()}
    >
      <ButtonText>{t`Keep the account`}</ButtonText>
    </Button>
  )
  if (!isSure) {
    return (
      <DialogPage
        title={t`Delete your account?`}
        text={
          isOurs
            ? t`Your profile, your posts and your shop with all it offers will be gone. What you wrote to others, bought or sold stays with them.`
            : t`What Mirvak keeps about you will be gone, and your shop with all it offers. What you wrote to others, bought or sold stays with them. The account itself and its posts stay with ${host}.`
        }
      >
        <AtRest of={[...goes.lines, goes.isPending, goes.isError]} style={a.gap_lg}>
          {goes.lines.length > 0 && (
            <View testID="goesWithAccount" style={a.gap_2xs}>
              <Text style={[a.text_md, a.font_semi_bold]}>{t`You still have:`}</Text>
              {goes.lines.map(line => (
                <Text key={line} style={[a.text_md, a.leading_snug]}>
                  {line}
                </Text>
              ))}
            </View>
          )}
          {goes.isError && !goes.isPending && (
            <View style={a.gap_sm}>
              <Text accessibilityLiveRegion="polite" style={[a.text_md, a.leading_snug]}>
                {t`Some of what you still have here, such as money or orders, could not be loaded.`}
              </Text>
              <Button
                label={t`Try again`}
                color="secondary"
                size="small"
                style={selfStart}
                onPress={goes.refetch}
              >
                <ButtonText>{t`Try again`}</ButtonText>
              </Button>
            </View>
          )}
          <Button
            label={t`Continue`}
            size="large"
            color="negative"
            disabled={goes.isPending}
            onPress={goOn}
          >
            {goes.isPending && <ButtonIcon icon={Loader} />}
            <ButtonText>{t`Continue`}</ButtonText>
          </Button>
          {stay}
        </AtRest>
      </DialogPage>
    )
  }
  return (
    <DialogPage
      title={t`Are you sure?`}
      text={t`Nobody can bring it back, not even us.`}
      error={error}
      footer={
        <>
          <Button
            label={t`Delete for good`}
            size="large"
            color="negative"
            disabled={isBusy}
            onPress={() => once(erase)}
          >
            <ButtonText>{t`Delete for good`}</ButtonText>
          </Button>
          {stay}
        </>
      }
    />
  )
}
