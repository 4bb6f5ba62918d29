import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {UsePreferencesQueryResponse} from '@/state/queries/preferences/defaults'
import {useKnownPreferences} from '@/state/queries/preferences/query'

type Verified = Pick<AnyProfileView, 'verification'>

/** What an account's verification amounts to, before the reader's wish to see no badges. */
export function roleOf({verification}: Verified): 'verifier' | 'verified' | 'none' {
  if (verification?.trustedVerifierStatus === 'valid') return 'verifier'
  const isVouchedFor = verification?.verifications.some(({isValid}) => isValid)
  return verification?.verifiedStatus === 'valid' && isVouchedFor ? 'verified' : 'none'
}

const wantsNoBadges = ({verificationPrefs}: UsePreferencesQueryResponse) =>
  verificationPrefs.hideBadges

export function useSimpleVerificationState({profile}: {profile: Verified | undefined}) {
  const hideBadges = useKnownPreferences(wantsNoBadges) ?? false
  const role = profile ? roleOf(profile) : 'none'
  return {role, showBadge: role !== 'none' && !hideBadges, hideBadges}
}
