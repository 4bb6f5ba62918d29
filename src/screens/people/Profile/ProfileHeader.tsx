import type {LabelerViewDetailed} from '@/atproto/lexicon/labeler'
import {type ProfileHeaderProps, ProfileHeaderStandard} from './header/ProfileHeaderStandard'
import {ProfileHeaderLabeler} from './labeler/ProfileHeaderLabeler'
import {ProfileHeaderLoading} from './ProfileHeaderLoading'
import {ProfileStickyBar} from './ProfileStickyBar'

interface Props extends ProfileHeaderProps {
  /** Of an account that labels, once it has loaded. */
  labeler?: LabelerViewDetailed
  hideBackButton?: boolean
  /** Hears how much of the header stays when it slides away. */
  setMinimumHeight: (height: number) => void
}

/** The header that an account has by its kind, under the bar that stays. */
export function ProfileHeader({labeler, hideBackButton, setMinimumHeight, ...header}: Props) {
  const {profile, moderationOpts} = header
  return (
    <>
      <ProfileStickyBar
        profile={profile}
        labeler={labeler}
        moderationOpts={moderationOpts}
        hideBackButton={hideBackButton}
        onHeight={setMinimumHeight}
      />
      {!profile.associated?.labeler ? (
        <ProfileHeaderStandard {...header} />
      ) : labeler ? (
        <ProfileHeaderLabeler {...header} labeler={labeler} />
      ) : (
        <ProfileHeaderLoading />
      )}
    </>
  )
}
