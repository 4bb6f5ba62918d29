import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {View} from 'react-native'
import type {Label} from '@/atproto/lexicon/label'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {Loader} from '@/components/Loader/Loader'
import {H3, P} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {logger} from '@/logger'
import {useLabelInfo, useLabelSubject} from '@/state/moderation/label-info'
import {getLabelingServiceTitle} from '@/state/moderation/labels'
import {useAgent} from '@/state/session'
import {appealLabel} from './appeal'

const MOST = 2000

export function AppealForm({label, onBack}: {label: Label; onBack: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const agent = useAgent()
  const {close} = Dialog.useDialogContext()
  const {subject} = useLabelSubject({label})
  const {strings, labeler} = useLabelInfo(label)
  const [reason, setReason] = useState('')
  const [isSending, setSending] = useState(false)
  const busy = useRef(false)
  const source = labeler ? getLabelingServiceTitle(labeler.creator) : label.src
  const name = strings.name

  const send = async () => {
    if (busy.current) return
    busy.current = true
    setSending(true)
    try {
      await appealLabel(agent, label, subject, reason)
      close(() => Toast.show(t`Your appeal was sent`, {type: 'success'}))
    } catch (error) {
      logger.error('Failed to appeal a label', {safeMessage: (error as Error).message})
      Toast.show(t`Your appeal could not be sent. Please try again.`, {type: 'error'})
      setSending(false)
      busy.current = false
    }
  }
  return (
    <View style={a.gap_md}>
      <H3>{t`Appeal “${name}”`}</H3>
      <P style={atoms.text_contrast_high}>{t`${source} will read what you write.`}</P>
      <TextField.Root>
        <TextField.Input
          label={t`Why this label is wrong`}
          placeholder={t`Why is this label wrong?`}
          value={reason}
          onChangeText={setReason}
          maxLength={MOST}
          multiline
          numberOfLines={4}
        />
      </TextField.Root>
      <View style={a.gap_sm}>
        <Button
          label={t`Send`}
          color="primary"
          size="large"
          disabled={isSending || !reason.trim()}
          onPress={send}
        >
          <ButtonText>{t`Send`}</ButtonText>
          {isSending && <ButtonIcon icon={Loader} />}
        </Button>
        <Button
          label={t`Back`}
          color="secondary"
          size="large"
          disabled={isSending}
          onPress={onBack}
        >
          <ButtonText>{t`Back`}</ButtonText>
        </Button>
      </View>
    </View>
  )
}
