import {Trans, useLingui} from '@lingui/react/macro'
import * as Toast from '@/components/Toast'
import {SUPPORT_EMAIL} from '@/lib/links/hosts'
import {forceLTR} from '@/lib/strings/text'
import {copyText} from '@/platform/clipboard'
import {openOutside} from '@/platform/links'

/**
 * Opens a mail to those who run the app. On a phone without a mail program it names their address, to be copied with
 * what the mail would say.
 */
export async function writeToSupport({subject, body}: {subject: string; body: string}) {
  const [about, text] = [subject, body].map(encodeURIComponent)
  try {
    await openOutside(`mailto:${SUPPORT_EMAIL}?subject=${about}&body=${text}`)
  } catch {
    Toast.show(<SupportAddress body={body} />, {duration: 8000})
  }
}

function SupportAddress({body}: {body: string}) {
  const {t} = useLingui()
  return (
    <Toast.Outer>
      <Toast.Text>{t`Write to ${forceLTR(SUPPORT_EMAIL)}`}</Toast.Text>
      <Toast.Action
        label={t`Copy the address and the message`}
        onPress={() => void copyText(`${SUPPORT_EMAIL}\n\n${body}`)}
      >
        <Trans>Copy</Trans>
      </Toast.Action>
    </Toast.Outer>
  )
}
