/*
 * Turns the routes of two search screens into props for the one shell they share. The first hands
 * its parameters straight on; the second works out whose posts are meant and fixes that person as
 * the author of each search. Query and tab stay in the route: the shell changes them by setParams,
 * and they come back as props.
 */
import {useLingui} from '@lingui/react/macro'
import {isDid, isHandle} from '@/atproto/ids/did'
import * as Layout from '@/components/Layout'
import {isInvalidHandle, sanitizeHandle} from '@/lib/strings/handles'
import {useResolveDidQuery} from '@/state/feeds/queries/source/resolve-did'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useSession} from '@/state/session'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {SearchError} from './results/states'
import {SearchScreenShell} from './SearchScreenShell'

/** Searches the whole network. */
export function SearchScreen({route, navigation}: ScreenProps<'Search'>) {
  // The route may be opened without any parameters; the query is then empty.
  const {q = '', tab, autoFocus} = route.params ?? {}
  return (
    <SearchScreenShell
      testID="searchScreen"
      queryParam={q}
      tab={tab}
      autoFocus={Boolean(autoFocus)}
      setParams={params => navigation.setParams(params)}
    />
  )
}

/**
 * A handle has to pass both tests, while a did is enough by itself.
 */
const isName = (name: string) => (isHandle(name) && !isInvalidHandle(name)) || isDid(name)

/** Searches what one person has posted. */
export function ProfileSearchScreen({route, navigation}: ScreenProps<'ProfileSearch'>) {
  const {t} = useLingui()
  const {name, q = '', tab} = route.params
  const ownDid = useSession().currentAccount?.did
  // A name of neither form is not sent to be resolved.
  const {data: did} = useResolveDidQuery(isName(name) ? name : undefined)
  // Hangs on the answer above: did is undefined until the name is resolved.
  const {data: profile} = useProfileQuery({did})
  // The route's name becomes part of the line that is searched for.
  const from = [profile?.handle, profile?.did, name].find(one => one && isName(one))
  // The first usable name wins: the profile's handle, its did, then the route's name. A search can
  // thus begin before the profile has loaded, and from may change once it has. This branch is
  // reached when none of them will do, and the hooks stand above it because they must run in every
  // render.
  if (!from) {
    return (
      <Layout.Screen testID="searchPostsScreen">
        <Layout.ViewHeader title={t`Search posts`} />
        <SearchError title={t`There is nobody with this name`} />
      </Layout.Screen>
    )
  }
  const handle = profile && sanitizeHandle(profile.handle, '@')
  // Until the profile is there, neither the handle nor whether it is one's own is known, so
  // general words are used.
  const placeholder = !profile
    ? t`Search posts`
    : profile.did === ownDid
      ? t`Search your posts`
      : t`Search ${handle}’s posts`
  return (
    <SearchScreenShell
      testID="searchPostsScreen"
      queryParam={q}
      tab={tab}
      inputPlaceholder={placeholder}
      fixedParams={{from}}
      setParams={params => navigation.setParams(params)}
    />
  )
}
