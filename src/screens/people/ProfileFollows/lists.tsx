/*
 * Builds the three lists of people around an account. Each resolves the name to a DID, hands that
 * to its own paged query and flattens the pages, and one shared component then decides between the
 * list and a notice that the account is gone. The lists of followers and of those followed also
 * report how far somebody reads, and show the contacts banner when the account is the reader's
 * own.
 */
import {useLingui} from '@lingui/react/macro'
import type {ComponentProps} from 'react'
import type {ProfileView} from '@/atproto/lexicon/actor'
import {Person_Stroke2_Corner0_Rounded as Person} from '@/components/icons/Person'
import {PagedList} from '@/components/List/PagedList'
import {PeopleLoading} from '@/components/people/PeopleLoading'
import {ProfileCardWithFollowBtn} from '@/components/people/PersonRow'
import {goneReason} from '@/lib/people/gone'
import {useResolveDidQuery} from '@/state/feeds/queries/source/resolve-did'
import {useProfileFollowersQuery} from '@/state/people/queries/graph/followers'
import {useProfileFollowsQuery} from '@/state/people/queries/graph/follows'
import {useProfileKnownFollowersQuery} from '@/state/people/queries/graph/known-followers'
import {useUnblocked} from '@/state/people/useUnblocked'
import {useSession} from '@/state/session'
import {NoAccount} from '../Profile/NoAccount'
import {FindContactsBannerNUX} from './FindContactsBannerNUX'
import {usePagingMetric} from './paging-metric'

interface Props {
  /** A handle or a DID. */
  name: string
}

/** Who follows an account. */
export function ProfileFollowers({name}: Props) {
  const {t} = useLingui()
  const account = useResolveDidQuery(name)
  const query = useProfileFollowersQuery(account.data)
  // No pages until the first answer, which makes both the page number and the count of people 0
  // for the metric below.
  const pages = query.data?.pages ?? []
  const people = pages.flatMap(({followers}) => followers)
  const isOwn = useIsOwn(account.data)
  // The page is the number of pages loaded so far and the count covers all of them. Three pages of
  // 30 are passed as page 3 with 90 people, the first step that is recorded.
  usePagingMetric('profile:followers:paginate', {
    did: account.data,
    page: pages.length,
    itemCount: people.length,
  })
  return (
    <People
      account={account}
      people={people}
      query={query}
      top={isOwn ? <FindContactsBannerNUX /> : undefined}
      emptyMessage={isOwn ? t`Nobody follows you yet` : t`Nobody follows this account yet`}
    />
  )
}

/** Whom an account follows. */
export function ProfileFollows({name}: Props) {
  const {t} = useLingui()
  const account = useResolveDidQuery(name)
  const query = useProfileFollowsQuery(account.data)
  const pages = query.data?.pages ?? []
  const people = pages.flatMap(({follows}) => follows)
  const isOwn = useIsOwn(account.data)
  // Works as for the followers, but under an event name of its own, so the two lists are counted
  // apart.
  usePagingMetric('profile:following:paginate', {
    did: account.data,
    page: pages.length,
    itemCount: people.length,
  })
  return (
    <People
      account={account}
      people={people}
      query={query}
      top={isOwn ? <FindContactsBannerNUX /> : undefined}
      emptyMessage={isOwn ? t`You follow nobody yet` : t`This account follows nobody yet`}
    />
  )
}

/** Who of an account's followers is followed by the reader, too. */
export function ProfileKnownFollowers({name}: Props) {
  const {t} = useLingui()
  const account = useResolveDidQuery(name)
  // These pages call their people followers, too. There is no metric and no banner for this list.
  const query = useProfileKnownFollowersQuery(account.data)
  return (
    <People
      account={account}
      people={query.data?.pages.flatMap(({followers}) => followers) ?? []}
      query={query}
      emptyMessage={t`Nobody you follow follows this account`}
    />
  )
}

const useIsOwn = (did: string | undefined) => {
  const {currentAccount} = useSession()
  // The check for a DID comes first: while the name is unresolved and nobody is signed in, both
  // sides are undefined and would count as equal.
  return !!did && did === currentAccount?.did
}

/**
 * Fixes the item type of the generic list to a profile, so that the props picked below are typed
 * for people.
 */
type ListProps = ComponentProps<typeof PagedList<ProfileView>>

interface PeopleProps extends Pick<ListProps, 'query' | 'top' | 'emptyMessage'> {
  account: ReturnType<typeof useResolveDidQuery>
  people: ProfileView[]
}

/**
 * Shared by all three lists. The remaining props, the top and the message for an empty list, go to
 * the paged list untouched.
 */
function People({account, people, query, ...rest}: PeopleProps) {
  const {data: did, error, refetch} = account
  // What the hook leaves of the people is what gets shown. The raw list is kept for the decision
  // below, so that a list emptied by this step is not mistaken for one that never loaded.
  const items = useUnblocked(people, person => person)
  // Once anybody has loaded, a later error cannot replace the list with the notice. Without
  // people, an error from resolving the name goes before one from the query.
  const reason = people.length ? undefined : goneReason(error ?? query.error)
  if (reason) {
    return <NoAccount reason={reason} />
  }
  // If the name could not be resolved, the list gets the error and the refetch of that step, so
  // trying again resolves the name instead of asking for a list without a DID. Otherwise the query
  // goes in as it is.
  return (
    <PagedList
      {...rest}
      items={items}
      keyOf={person => person.did}
      renderItem={({item, index}) => (
        <ProfileCardWithFollowBtn
          profile={item}
          noBorder={index === 0}
          position={index}
          contextProfileDid={did}
        />
      )}
      emptyIcon={Person}
      loading={<PeopleLoading />}
      // Until it is known whose list it is, there is nothing to ask for: that is what failed.
      query={error && !did ? {...query, error, refetch} : query}
    />
  )
}
