import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {usePreferencesQuery} from '@/state/queries/preferences/query'

type Verified = Pick<AnyProfileView, 'verification'>

/** What an account's verification amounts to, before the reader's wish to see no badges. */
export function roleOf({verification}: Verified): 'verifier' | 'verified' | 'none' {
  if (verification?.trustedVerifierStatus === 'valid') return 'verifier'
  const isVouchedFor = verification?.verifications.some(({isValid}) => isValid)
  return verification?.verifiedStatus === 'valid' && isVouchedFor ? 'verified' : 'none'
}

export function useSimpleVerificationState({profile}: {profile: Verified | undefined}) {
  const hideBadges = usePreferencesQuery().data?.verificationPrefs.hideBadges ?? false
  const role = profile ? roleOf(profile) : 'none'
  return {role, showBadge: role !== 'none' && !hideBadges}
}
