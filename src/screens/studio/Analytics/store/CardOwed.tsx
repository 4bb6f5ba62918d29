import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {Trans, useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Envelope_Open_Stroke2_Corner0_Rounded as Envelope} from '@/components/icons/Envelope'
import {LoadError} from '@/components/List/LoadError'
import {Loading} from '@/components/studio-kit/Loading'
import {moneyText} from '@/components/studio-kit/Money'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import * as Toast from '@/components/Toast'
import {SUPPORT_EMAIL} from '@/lib/links/hosts'
import {forceLTR, listComma} from '@/lib/strings/text'
import {copyText} from '@/platform/clipboard'
import {openOutside} from '@/platform/links'
import {useCardMoney} from '@/state/money/queries/card-money'
import {useSession} from '@/state/session'

/** A mail to support about money that is owed. It tells who and how much, and nothing else. */
function mailAbout(i18n: I18n, {handle, owed}: {handle: string; owed: string}): string {
  const subject = i18n._(msg`Card payments that are owed to me`)
  const body = i18n._(msg`Hello, I sell as ${handle}. I am still owed ${owed}.`)
  return `mailto:${SUPPORT_EMAIL}?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(body)}`
}

/** For a phone without a mail program. */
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

/** What was paid by card and has not reached the seller yet, and whom to ask about it. */
export function CardOwed() {
  const {t, i18n} = useLingui()
  const {currentAccount} = useSession()
  const [isAgain, setAgain] = useState(false)
  const {lines, known, failed, refetch} = useCardMoney()
  const owed = lines
    .filter(line => line.owed > 0)
    .map(line => ({...line, shown: moneyText(line.owed, line.currency, i18n.locale).shown}))
  const isAsking = isAgain && !known && !failed
  if (!owed.length && !failed && !isAsking) return null

  const write = async () => {
    const all = owed.map(({shown}) => shown).join(listComma(i18n.locale === 'ar'))
    const mail = mailAbout(i18n, {handle: currentAccount?.handle ?? '', owed: all})
    try {
      await openOutside(mail)
    } catch {
      Toast.show(<SupportAddress />, {duration: 8000})
    }
  }
  return (
    <Surface title={t`Paid by card`}>
      {isAsking && <Loading rows={1} />}
      {failed && (
        <LoadError
          variant="row"
          sentence={t`Your card money could not be loaded.`}
          onRetry={() => {
            setAgain(true)
            void refetch()
          }}
        />
      )}
      {owed.map(({currency, shown}) => (
        <Row key={currency} title={t`Owed to you`} sum={shown} />
      ))}
      {!!SUPPORT_EMAIL && owed.length > 0 && (
        <Row
          testID="askAboutOwed"
          icon={Envelope}
          title={t`Write to us`}
          subtitle={t`Is something missing? We will look into it.`}
          subtitleLines={2}
          onPress={() => void write()}
          chevron
        />
      )}
    </Surface>
  )
}
