import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {roleOf, useSimpleVerificationState} from '@/state/people/verification'
import {VerificationCheck} from './badges'

interface Props {
  profile: AnyProfileView
  width?: number
}

/** The badge that belongs beside an account's name, if it has one. */
export const ProfileBadge = (props: Props) =>
  // Rows ask for it by the hundred, and few accounts have one.
  roleOf(props.profile) === 'none' ? null : <Shown {...props} />

function Shown({profile, width = 14}: Props) {
  const {role, showBadge} = useSimpleVerificationState({profile})
  return showBadge ? <VerificationCheck verifier={role === 'verifier'} width={width} /> : null
}
