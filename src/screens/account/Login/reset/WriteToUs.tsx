import {useLingui} from '@lingui/react/macro'
import {QuietButton} from '@/components/forms/buttons'
import {writeToSupport} from '@/components/money/write-to-support'
import {SUPPORT_EMAIL} from '@/lib/links/hosts'

/** For whoever no code can reach: the help pages are for those who are signed in. */
export function WriteToUs({contact = ''}: {contact?: string}) {
  const {t} = useLingui()
  if (!SUPPORT_EMAIL) return null
  const subject = t`I can’t sign in`
  return (
    <QuietButton
      label={t`No code comes? Write to us`}
      onPress={() => void writeToSupport({subject, body: `${subject}: ${contact.trim()}`})}
    />
  )
}
