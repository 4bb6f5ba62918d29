/*
 * Draws a profile as one pressable row, with avatar, name and handle, that links to the profile's
 * page. A press first hands the profile to the query cache and then tells the caller, if it
 * listens. The moderation options travel with the profile to both the avatar and the name.
 */
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {Link} from '@/components/Link/Link'
import * as ProfileCard from '@/components/people/ProfileCard'
import {atoms as a, useTheme} from '@/components/theme'
import {makeProfileLink} from '@/lib/links/makers'
import {sanitizeHandle} from '@/lib/strings/handles'
import {unstableCacheProfileView} from '@/state/people/queries/profile/unstable'

interface Props {
  profile: AnyProfileView
  moderationOpts: ModerationOpts
  onPress?: () => void
}

/** Somebody whose name begins as what is typed. */
export function SearchProfileCard({profile, moderationOpts, onPress}: Props) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const shown = {profile, moderationOpts}
  const handle = sanitizeHandle(profile.handle, '@')
  return (
    <Link
      testID={`searchAutoCompleteResult-${profile.handle}`}
      to={makeProfileLink(profile)}
      label={t`View ${handle}’s profile`}
      hoverStyle={useTheme().atoms.bg_contrast_25}
      style={[a.flex_col, a.px_lg, a.py_md]}
      onPress={() => {
        // Runs before the caller's handler, so the cache has been given the profile whatever that
        // handler then does to the list around this row.
        unstableCacheProfileView(queryClient, profile)
        onPress?.()
      }}
    >
      <ProfileCard.Outer>
        <ProfileCard.Header>
          <ProfileCard.Avatar {...shown} disabledPreview />
          <ProfileCard.NameAndHandle {...shown} />
        </ProfileCard.Header>
      </ProfileCard.Outer>
    </Link>
  )
}
