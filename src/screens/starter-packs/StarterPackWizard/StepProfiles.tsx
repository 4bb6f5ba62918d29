/*
 * Lets people be ticked for the pack, out of those whom the signed-in account follows or out of a
 * search. The query lives in the step, and a hook picks the source, merges and filters the people
 * and returns them with the loading, error and retry values that the list needs. Follows arrive
 * page by page as the list is scrolled, while a search brings a single batch.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {ProfileCardSkeleton} from '@/components/people/DefaultProfileCard'
import {useDebouncedValue} from '@/lib/async/slow-values'
import {useActorAutocompleteQuery} from '@/state/people/queries/actor-autocomplete'
import {useProfileFollowsQuery} from '@/state/people/queries/graph/follows'
import {useUnblocked} from '@/state/people/useUnblocked'
import {useSession} from '@/state/session'
import {Candidates} from './Candidates'
import {Container} from './Container'
import {WizardProfileCard} from './cards'
import type {WizardProps} from './state'

interface Props extends WizardProps {
  moderationOpts: ModerationOpts
  /** Who is in the pack in any case. */
  target?: AnyProfileView
}

/** Who is in the pack: out of those whom one follows, or of everybody. */
export function StepProfiles({state, dispatch, moderationOpts, target}: Props) {
  const {t} = useLingui()
  const [query, setQuery] = useState('')
  const {people, ...candidates} = useCandidates(query, target)
  return (
    <Container state={state} dispatch={dispatch}>
      <Candidates
        searchLabel={t`Search people`}
        query={query}
        setQuery={setQuery}
        {...candidates}
        items={people}
        keyOf={({did}) => did}
        renderItem={profile => (
          <WizardProfileCard
            btnType="checkbox"
            state={state}
            dispatch={dispatch}
            profile={profile}
            moderationOpts={moderationOpts}
          />
        )}
        emptyMessage={
          query
            ? t`Nobody found for “${query}”`
            : t`You follow nobody yet. Search for the people you want to share.`
        }
        loading={
          <View>
            {[1, 2, 3, 4, 5, 6, 7, 8].map(key => (
              <ProfileCardSkeleton key={key} />
            ))}
          </View>
        }
      />
    </Container>
  )
}

/** A pause in the typing this long starts a search. */
const PAUSE = 250
/**
 * Limit for one search. Its results are not continued at the end of the list.
 */
const FOUND_MOST = 25

function useCandidates(query: string, target: AnyProfileView | undefined) {
  const did = useSession().currentAccount?.did
  const words = useDebouncedValue(query.trim(), PAUSE)
  // A cleared field takes effect at once, while typed text waits for the pause. Going from “an” to
  // “ann” keeps asking for “an” until 250 milliseconds have passed without a change.
  const found = useActorAutocompleteQuery(query.trim() && words, true, FOUND_MOST)
  const follows = useProfileFollowsQuery(did)
  const {hasNextPage, isFetchingNextPage, fetchNextPage} = follows
  const isSearch = query.trim() !== ''
  // All the pages read so far as one list, which is empty until the first one arrives.
  const followed = follows.data?.pages.flatMap(page => page.follows) ?? []
  // The target goes first. If it is also followed, the map below keeps it in that first place and
  // shows it once.
  const all: AnyProfileView[] = isSearch
    ? (found.data ?? [])
    : [...(target ? [target] : []), ...followed]
  // A labeler is a service, and nobody to follow.
  const once = new Map(
    all.filter(({associated}) => !associated?.labeler).map(person => [person.did, person]),
  )
  const {error, refetch} = isSearch ? found : follows
  // useUnblocked is a hook although it is called inside the returned object, so no early return
  // may be put above it.
  return {
    people: useUnblocked([...once.values()], person => person),
    isLoading: isSearch ? !found.data && !error : follows.isPending && !error,
    error,
    // Repeats the query on show. The promise is dropped because the outcome comes back through the
    // query's own data and error.
    onRetry: () => void refetch(),
    onEndReached() {
      // The end can be reached again while a page is loading, which must not start a second fetch.
      // After an error scrolling fetches nothing more, and going on is left to the retry.
      if (!isSearch && hasNextPage && !isFetchingNextPage && !error) void fetchNextPage()
    },
  }
}
