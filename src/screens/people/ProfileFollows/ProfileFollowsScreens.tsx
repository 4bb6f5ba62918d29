/*
 * Holds the screens for the followers of an account, for those it follows, and for the followers
 * that the reader knows. The first two share a frame that resolves the name in the route to a DID,
 * loads the profile and puts its name and a count in the header. The list gets the bare name and
 * resolves it again by itself, so it does not wait for the header. The third has a fixed title and
 * needs no profile.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import type {ComponentType} from 'react'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import * as Layout from '@/components/Layout'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {sanitizeHandle} from '@/lib/strings/handles'
import {useMaybeProfileShadow} from '@/state/cache/profile-shadow'
import {useResolveDidQuery} from '@/state/feeds/queries/source/resolve-did'
import {isWhole, useProfileQuery} from '@/state/people/queries/profile/query'
import {useWholeShell} from '@/state/shell/minimal-mode'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {ProfileFollowers, ProfileFollows, ProfileKnownFollowers} from './lists'

interface Props {
  name: string
  testID: string
  /**
   * Called only with a whole profile, so it may read the counts.
   */
  subtitleOf: (profile: ProfileViewDetailed) => string
  List: ComponentType<{name: string}>
}

/** People around an account, under its name. */
function AroundProfile({name, testID, subtitleOf, List}: Props) {
  useWholeShell()
  // Undefined until the name is resolved; the profile query takes its DID from here and so comes
  // second.
  const {data: did} = useResolveDidQuery(name)
  const {data} = useProfileQuery({did})
  const profile = useMaybeProfileShadow(data)
  // Title and subtitle stay empty while there is no profile, yet the list is mounted at once. An
  // empty display name gives way to the handle.
  return (
    <Layout.Screen testID={testID}>
      <Layout.ViewHeader
        title={
          profile && sanitizeDisplayName(profile.displayName || sanitizeHandle(profile.handle))
        }
        // The view that a card has left behind has no figures.
        subtitle={profile && isWhole(profile) && subtitleOf(profile)}
      />
      <List name={name} />
    </Layout.Screen>
  )
}

export function ProfileFollowersScreen({route}: ScreenProps<'ProfileFollowers'>) {
  // A count that is missing is taken as 0. In English 1 gives "1 follower", while 0 and 2 give "0
  // followers" and "2 followers".
  const {t} = useLingui()
  return (
    <AroundProfile
      name={route.params.name}
      testID="profileFollowersScreen"
      subtitleOf={({followersCount: followers = 0}) =>
        t`${plural(followers, {one: '# follower', other: '# followers'})}`
      }
      List={ProfileFollowers}
    />
  )
}

export function ProfileFollowsScreen({route}: ScreenProps<'ProfileFollows'>) {
  const {t} = useLingui()
  return (
    <AroundProfile
      name={route.params.name}
      testID="profileFollowsScreen"
      subtitleOf={({followsCount: follows = 0}) =>
        t`${plural(follows, {one: 'Follows # person', other: 'Follows # people'})}`
      }
      List={ProfileFollows}
    />
  )
}

export function ProfileKnownFollowersScreen({route}: ScreenProps<'ProfileKnownFollowers'>) {
  const {t} = useLingui()
  // Called here as well, because this screen does not go through the shared frame that calls it
  // for the other two.
  useWholeShell()
  return (
    <Layout.Screen testID="profileKnownFollowersScreen">
      <Layout.ViewHeader title={t`Followers you know`} />
      <ProfileKnownFollowers name={route.params.name} />
    </Layout.Screen>
  )
}
