import {useLingui} from '@lingui/react/macro'
import {useMutation} from '@tanstack/react-query'
import {useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {H3, P} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {RIZAZAD_MOD_SERVICE_HEADERS} from '@/lib/constants'
import {logger} from '@/logger'
import {useAgent, useSession} from '@/state/session'

/** Asks the network's moderators to look at a decision about the user's chats again. */
export function AppealDialog() {
  const {t} = useLingui()
  const reading = useReading()
  const control = Dialog.useDialogControl()
  return (
    <>
      <Button
        testID="appealDisabledChatBtn"
        label={t`Appeal this decision`}
        variant="ghost"
        color="secondary"
        size="small"
        style={[a.mt_xs, reading.marginStart(-16)]}
        onPress={control.open}
      >
        <ButtonText>{t`Appeal this decision`}</ButtonText>
      </Button>
      <Dialog.Outer control={control}>
        <Dialog.Handle />
        <Form />
      </Dialog.Outer>
    </>
  )
}

const MOST = 2000

function useSendAppeal(onSuccess: () => void) {
  const {t} = useLingui()
  const agent = useAgent()
  const did = useSession().currentAccount?.did
  return useMutation({
    mutationFn: async (reason: string) => {
      if (!did) throw new Error('No current account, should be unreachable')
      await agent.createModerationReport(
        {
          reasonType: 'tools.ozone.report.defs#reasonAppeal',
          subject: {$type: 'com.atproto.admin.defs#repoRef', did},
          reason,
        },
        {headers: RIZAZAD_MOD_SERVICE_HEADERS, encoding: 'application/json'},
      )
    },
    onSuccess,
    onError(error) {
      logger.error('Failed to appeal a chat decision', {safeMessage: error.message})
      Toast.showError(error, t`Your appeal could not be sent. Please try again.`)
    },
  })
}

function Form() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {close} = Dialog.useDialogContext()
  const [reason, setReason] = useState('')
  const {mutate, isPending} = useSendAppeal(() =>
    close(() => Toast.show(t`Your appeal was sent`, {type: 'success'})),
  )
  return (
    <Dialog.ScrollableInner label={t`Appeal this decision`}>
      <View style={a.gap_md}>
        <H3>{t`Appeal this decision`}</H3>
        <P style={atoms.text_contrast_high}>{t`The moderators will read what you write.`}</P>
        <TextField.Root>
          <TextField.Input
            label={t`Why this decision is wrong`}
            placeholder={t`Why is this decision wrong?`}
            value={reason}
            onChangeText={setReason}
            maxLength={MOST}
            multiline
            numberOfLines={4}
          />
        </TextField.Root>
        <Button
          testID="sendAppeal"
          label={t`Send`}
          color="primary"
          size="large"
          disabled={isPending || !reason.trim()}
          onPress={() => mutate(reason.trim())}
        >
          <ButtonText>{t`Send`}</ButtonText>
          {isPending && <ButtonIcon icon={Loader} />}
        </Button>
      </View>
    </Dialog.ScrollableInner>
  )
}
