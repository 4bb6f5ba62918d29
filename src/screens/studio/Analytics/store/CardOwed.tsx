/*
 * Lists the card money still owed to the seller and offers a letter to support about it. The lines
 * from useCardMoney are cut down to those above 0 and given a written amount, which the rows and
 * the letter share. With nothing owed, no failure and no retry under way the card is left out, so
 * a first load shows nothing. A failure brings a retry, and local state remembers it.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Envelope_Open_Stroke2_Corner0_Rounded as Envelope} from '@/components/icons/Envelope'
import {LoadError} from '@/components/List/LoadError'
import {writeToSupport} from '@/components/money/write-to-support'
import {Loading} from '@/components/studio-kit/Loading'
import {moneyText} from '@/components/studio-kit/Money'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {SUPPORT_EMAIL} from '@/lib/links/hosts'
import {listComma} from '@/lib/strings/text'
import {useCardMoney} from '@/state/money/queries/card-money'
import {useSession} from '@/state/session'

/** What was paid by card and has not reached the seller yet, and whom to ask about it. */
export function CardOwed() {
  const {t, i18n} = useLingui()
  const {currentAccount} = useSession()
  const [isAgain, setAgain] = useState(false)
  const {lines, known, failed, refetch} = useCardMoney()
  const owed = lines
    .filter(line => line.owed > 0)
    .map(line => ({...line, shown: moneyText(line.owed, line.currency, i18n.locale).shown}))
  // Only a wait that follows a press on retry is shown. On a first load isAgain is false, so this
  // is false too; after a retry it holds until the money is known or the attempt has failed.
  const isAsking = isAgain && !known && !failed
  if (!owed.length && !failed && !isAsking) return null

  /** It tells who and how much, and nothing else. */
  const write = () => {
    // Amounts in different currencies can't be added up, so they are listed one after another,
    // with the comma chosen by whether the locale is Arabic.
    const all = owed.map(({shown}) => shown).join(listComma(i18n.locale === 'ar'))
    const handle = currentAccount?.handle ?? ''
    return writeToSupport({
      subject: t`Card payments that are owed to me`,
      body: t`Hello, I sell as ${handle}. I am still owed ${all}.`,
    })
  }
  return (
    <Surface title={t`Paid by card`}>
      {isAsking && <Loading rows={1} />}
      {failed && (
        <LoadError
          variant="row"
          sentence={t`Your card money could not be loaded.`}
          onRetry={() => {
            // Marks the wait as one that was asked for. Without it, and with nothing owed, the
            // card would vanish under the seller's finger as soon as failed turned false for the
            // new attempt.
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
