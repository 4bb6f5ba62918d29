import {useLingui} from '@lingui/react/macro'
import {useWindowDimensions} from 'react-native'
import {MirvakSheet} from '@/components/MirvakSheet'
import {InvitePage} from '@/components/people/InvitePage'

const SHEET_PART = 0.86

interface Props {
  open: boolean
  /** That of the table. */
  code: string | undefined
  words: string
  onClose: () => void
}

/** Asks friends to the table. */
export function InviteSheet({open, code, words, onClose}: Props) {
  const {t} = useLingui()
  const {height} = useWindowDimensions()
  return (
    <MirvakSheet
      open={open && !!code}
      tone="dusk"
      testID="mariassInviteSheet"
      label={t`Invite`}
      rest={height * SHEET_PART}
      onClose={onClose}
    >
      {code && <InvitePage title={t`Invite`} invite={{to: 'table', code}} words={words} />}
    </MirvakSheet>
  )
}
