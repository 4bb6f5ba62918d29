import {useLingui} from '@lingui/react/macro'
import {Pressable} from 'react-native'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {useDialogControl} from '@/components/Dialog'
import {VerificationCheck} from '@/components/people/VerificationCheck/badges'
import {VerificationsDialog} from '@/screens/people/Profile/verification/VerificationsDialog'
import {VerifierDialog} from '@/screens/people/Profile/verification/VerifierDialog'
import {useSimpleVerificationState} from '@/state/people/verification'

/** The badge beside the title of a profile; it tells what it stands for. */
export function VerificationBadge({profile}: {profile: ProfileViewDetailed}) {
  const {t} = useLingui()
  const control = useDialogControl()
  const {role, showBadge} = useSimpleVerificationState({profile})
  if (!showBadge) return null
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
