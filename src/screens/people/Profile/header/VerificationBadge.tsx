/*
 * Shows at most one kind of badge beside a profile's name. An account with a verification badge to
 * show gets a check that can be pressed, which opens a dialog about the verifier or about the
 * verifications. The others fall back to a badge looked up by did, which is a plain picture with a
 * spoken label.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {useDialogControl} from '@/components/Dialog'
import {VerificationCheck} from '@/components/people/VerificationCheck/badges'
import {useTheme} from '@/components/theme'
import {badgeName} from '@/lib/people/badges'
import {VerificationsDialog} from '@/screens/people/Profile/verification/VerificationsDialog'
import {VerifierDialog} from '@/screens/people/Profile/verification/VerifierDialog'
import {getBadgeIcon} from '@/screens/people/VerificationRequest/look'
import {useVerificationBadgeQuery} from '@/state/people/queries/badges'
import {useSimpleVerificationState} from '@/state/people/verification'

/** The badge beside the title of a profile; it tells what it stands for. */
export function VerificationBadge({profile}: {profile: ProfileViewDetailed}) {
  const {t} = useLingui()
  const control = useDialogControl()
  const {role, showBadge, hideBadges} = useSimpleVerificationState({profile})
  // Must come before the test of showBadge: otherwise, with badges hidden, an account without a
  // check would still get its ApprovedBadge.
  if (hideBadges) return null
  if (!showBadge) return <ApprovedBadge did={profile.did} />
  // Decides the label, the look of the check and the dialog together, so the three can't disagree.
  const isVerifier = role === 'verifier'
  return (
    <>
      <Pressable
        testID="profileHeaderBadge"
        accessibilityRole="button"
        accessibilityLabel={isVerifier ? t`Verifies others` : t`Verified account`}
        hitSlop={12}
        onPress={control.open}
        style={({pressed}) => pressed && {opacity: 0.6}}
      >
        <VerificationCheck verifier={isVerifier} width={22} />
      </Pressable>
      {isVerifier ? (
        <VerifierDialog control={control} profile={profile} />
      ) : (
        <VerificationsDialog control={control} profile={profile} />
      )}
    </>
  )
}

/** One that somebody asked for, and got: the view of a profile doesn't bring it. */
function ApprovedBadge({did}: {did: string}) {
  const {t} = useLingui()
  const {palette} = useTheme()
  // Undefined while the query runs as well as when there is no badge, and in both cases nothing is
  // drawn. The lookup is made only for profiles that show no check.
  const type = useVerificationBadgeQuery(did).data?.badge_type
  if (!type) return null
  return (
    <View accessible role="img" accessibilityLabel={badgeName(type, t)} testID="approvedBadge">
      {getBadgeIcon(type, 'md', palette.primary_600)}
    </View>
  )
}
