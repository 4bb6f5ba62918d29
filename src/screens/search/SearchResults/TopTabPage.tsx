/*
 * Puts a strip of people over the grid of results. The users of the top search pass through
 * `useFoundPeople`, and the grid is told that its head is pending while either of the two still
 * loads. "See all" pushes no screen: it sets the shared scope to `Users`, and the results in front
 * turn their pager to it.
 */
import {useLingui} from '@lingui/react/macro'
import {EmptyState} from '@/components/search/states'
import {countsAsSearch} from '@/lib/strings/limits'
import {useFoundPeople} from '@/state/search/found-people'
import {selectUsers, useMirvakSearchTop} from '@/state/search/queries/own'
import {setSpineSearch} from '@/state/search/search'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {AskTopGrid} from './AskTopGrid'
import {UserResultsStrip} from './UserResultsStrip'

/** Pictures and videos, with the people who fit over them. */
export function TopTabPage({query}: {query: string}) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const search = useMirvakSearchTop(query)
  const {people, isLoading} = useFoundPeople(selectUsers(search.data))
  // Stands below the hooks, because React needs them in the same order on every render.
  if (!countsAsSearch(query)) return <EmptyState message={t`Type a word to search for.`} />
  return (
    <AskTopGrid
      query={query}
      isHeadPending={search.isPending || isLoading}
      head={
        <UserResultsStrip
          people={people}
          onPress={({user}) => navigation.push('Profile', {name: user.did})}
          onSeeAll={() => setSpineSearch({scope: 'Users'})}
        />
      }
    />
  )
}
