import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {View} from 'react-native'
import {useIsHere} from '@/base/useIsHere'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {EditSheet, useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {personName} from '@/components/studio-kit/names'
import {Pill} from '@/components/studio-kit/pills'
import {H3, P} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {reportConversation} from '@/lib/messages/api/conversations'
import type {ChatMember} from '@/lib/messages/api/types'
import {LONGEST_REPORT} from '@/lib/moderation/limits'
import {useOpenForm} from '@/state/kept-forms'

interface Props {
  control: Dialog.DialogControl
  params: {convoId: string; reportedDid: string; messageId?: string}
  /** In a group the user says whom the report is about; `reportedDid` is only proposed. */
  members?: readonly ChatMember[]
  /** Once the report was sent and the dialog has closed. */
  onSent?: () => void
}

/** Tells the own service what is wrong in a conversation. */
export const MirvakReportDialog = ({control, ...rest}: Props) => (
  <EditSheet fits control={control}>
    <Form {...rest} />
  </EditSheet>
)

function Form({params, members = [], onSent}: Omit<Props, 'control'>) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {close} = Dialog.useDialogContext()
  const {convoId, messageId} = params
  const {form, change} = useOpenForm(`report of ${messageId ?? convoId}`, () => ({
    reportedDid: params.reportedDid,
    reason: '',
    details: '',
  }))
  const {reportedDid, reason, details} = form
  const [isSending, setSending] = useState(false)
  const busy = useRef(false)
  const isHere = useIsHere()
  useEditUnsaved(!!details.trim(), true, isSending)
  const reasons = [
    ['spam', t`Spam`],
    ['harassment', t`Harassment`],
    ['scam', t`Fraud`],
    ['other', t`Something else`],
  ] as const

  const send = async () => {
    if (busy.current || !reason) return
    busy.current = true
    setSending(true)
    try {
      const words = details.trim() || undefined
      await reportConversation(convoId, {reportedDid, reason, details: words, messageId})
      const thank = () => Toast.show(t`Thank you. We will look at it.`, {type: 'success'})
      // By now the sheet may be open for another report.
      if (!isHere()) return thank()
      close(() => {
        thank()
        onSent?.()
      })
    } catch (error) {
      Toast.showError(error, t`The report could not be sent. Please try again.`)
      setSending(false)
      busy.current = false
    }
  }
  return (
    <Dialog.ScrollableInner label={t`Report the chat`}>
      <View style={a.gap_lg}>
        <View style={a.gap_xs}>
          <H3>{t`Report the chat`}</H3>
          <P style={atoms.text_contrast_medium}>
            {t`Only the people who look after the rules will see your report.`}
          </P>
        </View>
        {members.length > 1 && (
          <Choices
            title={t`Who is it about?`}
            items={members.map(one => [one.did, personName(i18n, one)] as const)}
            chosen={reportedDid}
            onChoose={did => change({reportedDid: did})}
          />
        )}
        <Choices
          title={t`What is wrong?`}
          items={reasons}
          chosen={reason}
          onChoose={reason => change({reason})}
        />
        <TextField.Root>
          <TextField.Input
            label={t`Details`}
            placeholder={t`What should we know? (optional)`}
            value={details}
            onChangeText={details => change({details})}
            maxLength={LONGEST_REPORT}
            multiline
            numberOfLines={4}
          />
        </TextField.Root>
        <Button
          testID="sendChatReport"
          label={t`Send report`}
          color="primary"
          size="large"
          disabled={isSending || !reason}
          onPress={() => void send()}
        >
          <ButtonText>{t`Send report`}</ButtonText>
          {isSending && <ButtonIcon icon={Loader} />}
        </Button>
      </View>
    </Dialog.ScrollableInner>
  )
}

interface ChoicesProps {
  title: string
  items: readonly (readonly [value: string, label: string])[]
  chosen: string
  onChoose: (value: string) => void
}

function Choices({title, items, chosen, onChoose}: ChoicesProps) {
  const reading = useReading()
  return (
    <View style={a.gap_sm}>
      <P style={a.font_semi_bold}>{title}</P>
      <View style={[reading.row, a.flex_wrap, a.gap_sm]}>
        {items.map(([value, label]) => (
          <Pill
            key={value}
            label={label}
            selected={value === chosen}
            onPress={() => onChoose(value)}
          />
        ))}
      </View>
    </View>
  )
}
