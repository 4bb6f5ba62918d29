import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {Loader} from '@/components/Loader/Loader'
import {H3, P} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {LONGEST_REPORT} from '@/lib/moderation/limits'
import {useKeptWords} from '@/state/kept-forms'

interface Props {
  /** Half-written words wait under this name. */
  about: string
  title: string
  /** Who will read it. */
  note: string
  label: string
  placeholder: string
  send: (reason: string) => Promise<unknown>
  onFailed: (error: Error) => void
  onBack?: () => void
}

/** Where somebody writes why a decision of moderators is wrong. It closes its dialog once it is sent. */
export function AppealWords({
  about,
  title,
  note,
  label,
  placeholder,
  send,
  onFailed,
  onBack,
}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {close} = Dialog.useDialogContext()
  const [reason, setReason] = useKeptWords(`appeal ${about}`)
  const [isSending, setSending] = useState(false)
  const busy = useRef(false)

  const press = async () => {
    if (busy.current) return
    busy.current = true
    setSending(true)
    try {
      await send(reason)
      setReason('')
      close(() => Toast.show(t`Your appeal was sent`, {type: 'success'}))
    } catch (error) {
      onFailed(error as Error)
      setSending(false)
      busy.current = false
    }
  }
  return (
    <View style={a.gap_md}>
      <H3>{title}</H3>
      <P style={atoms.text_contrast_high}>{note}</P>
      <TextField.Root>
        <TextField.Input
          label={label}
          placeholder={placeholder}
          value={reason}
          onChangeText={setReason}
          maxLength={LONGEST_REPORT}
          multiline
          numberOfLines={4}
        />
      </TextField.Root>
      <View style={a.gap_sm}>
        <Button
          testID="sendAppeal"
          label={t`Send`}
          color="primary"
          size="large"
          disabled={isSending || !reason.trim()}
          onPress={press}
        >
          <ButtonText>{t`Send`}</ButtonText>
          {isSending && <ButtonIcon icon={Loader} />}
        </Button>
        {onBack && (
          <Button
            label={t`Back`}
            color="secondary"
            size="large"
            disabled={isSending}
            onPress={onBack}
          >
            <ButtonText>{t`Back`}</ButtonText>
          </Button>
        )}
      </View>
    </View>
  )
}
