import {useLingui} from '@lingui/react/macro'
import {Button, ButtonText} from '@/components/Button/Button'
import {atoms as a} from '@/components/theme'
import {SUPPORT_EMAIL} from '@/lib/links/hosts'
import {noteAskedBack} from '@/state/bookings/paid-holds'
import {useSession} from '@/state/session'
import {writeToSupport} from './write-to-support'

interface Props {
  /** Of the time that was kept for them. */
  holdId: string
  title: string
  /** They have asked before: another button is the next step. */
  isAgain?: boolean
}

/** For whoever has paid for a time that could no longer be booked. */
export function AskForMoney({holdId, title, isAgain}: Props) {
  const {t} = useLingui()
  const handle = useSession().currentAccount?.handle ?? ''
  if (!SUPPORT_EMAIL) return null
  const write = () => {
    noteAskedBack(holdId)
    return writeToSupport({
      subject: t`A payment that I want back`,
      body: t`Hello, I am ${handle}. I have paid for “${title}”, and it could not be booked (${holdId}).`,
    })
  }
  return (
    <Button
      testID="askForMoney"
      label={t`Write to us`}
      color={isAgain ? 'secondary' : 'primary'}
      size="large"
      onPress={() => void write()}
      style={a.flex_grow}
    >
      <ButtonText>{t`Write to us`}</ButtonText>
    </Button>
  )
}
