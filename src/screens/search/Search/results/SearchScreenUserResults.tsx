/*
 * Finds people by name and lists them as rows, page after page. The search is enabled only while
 * the page is active, its pages are flattened into one list, and the session decides whether the
 * list may ask for more. Without words a hint is shown instead.
 */
import {useLingui} from '@lingui/react/macro'
import type {Ref} from 'react'
import type {ProfileView} from '@/atproto/lexicon/actor'
import type {ListRef} from '@/components/List/List'
import {PagedList} from '@/components/List/PagedList'
import {PersonRow} from '@/components/people/PersonRow'
import {useActorSearch} from '@/state/people/queries/graph/actor-search'
import {useSession} from '@/state/session'
import {EmptyState, Failed, Loader, NoResultsText} from './states'

interface Props {
  query: string
  active: boolean
  ref?: Ref<ListRef<ProfileView>>
}

export function SearchScreenUserResults({query, active, ref}: Props) {
  const {t} = useLingui()
  const {hasSession} = useSession()
  const search = useActorSearch({query, enabled: active})
  const {error, refetch, hasNextPage} = search
  if (!query) return <EmptyState messageText={t`Type somebody’s name.`} />
  // People are told apart by did. hasNextPage stands after the spread, since before it the
  // search's own value would win and guests could load on.
  return (
    <PagedList
      ref={ref}
      items={search.data?.pages.flatMap(({actors}) => actors) ?? []}
      keyOf={({did}) => did}
      renderItem={({item, index}) => (
        <PersonRow profile={item} position={index} noBorder={index === 0} />
      )}
      loading={<Loader />}
      empty={
        <EmptyState>
          <NoResultsText query={query} />
        </EmptyState>
      }
      failed={<Failed error={error} onRetry={() => void refetch()} />}
      list={{keyboardDismissMode: 'on-drag'}}
      // Guests see the first page alone.
      query={{...search, hasNextPage: hasSession && hasNextPage}}
    />
  )
}
