import {Trans, useLingui} from '@lingui/react/macro'
import * as Toast from '@/components/Toast'
import {SUPPORT_EMAIL} from '@/lib/links/hosts'
import {forceLTR} from '@/lib/strings/text'
import {copyText} from '@/platform/clipboard'
import {openOutside} from '@/platform/links'

/** Opens a mail to those who run the app, or names their address on a phone without a mail program. */
export async function writeToSupport({subject, body}: {subject: string; body: string}) {
  const [about, text] = [subject, body].map(encodeURIComponent)
  try {
    await openOutside(`mailto:${SUPPORT_EMAIL}?subject=${about}&body=${text}`)
  } catch {
    Toast.show(<SupportAddress />, {duration: 8000})
  }
}

function SupportAddress() {
  const {t} = useLingui()
  return (
    <Toast.Outer>
      <Toast.Text>{t`Write to ${forceLTR(SUPPORT_EMAIL)}`}</Toast.Text>
      <Toast.Action label={t`Copy the address`} onPress={() => void copyText(SUPPORT_EMAIL)}>
        <Trans>Copy</Trans>
      </Toast.Action>
    </Toast.Outer>
  )
}
