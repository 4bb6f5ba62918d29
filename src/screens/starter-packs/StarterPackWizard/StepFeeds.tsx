/*
 * Lets feeds be ticked for the pack, out of the saved ones or out of a search. The query lives in
 * the step, and a hook turns it into rows, a loading flag, an error and a retry, which are handed
 * to the list. Without a query the fixed feed comes first, then those already chosen when the step
 * opened, then the saved ones.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import type {GeneratorView} from '@/atproto/lexicon/feed'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {FeedFeedLoadingPlaceholder} from '@/components/placeholders/lists'
import {useDebouncedValue} from '@/lib/async/slow-values'
import {usePopularFeedsSearch} from '@/state/feeds/queries/source/popular'
import {useSavedFeeds} from '@/state/feeds/queries/source/saved'
import {getMirvakFeedStub} from '@/state/feeds/queries/source/source'
import {Candidates} from './Candidates'
import {Container} from './Container'
import {WizardFeedCard} from './cards'
import type {WizardProps} from './state'

interface Props extends WizardProps {
  moderationOpts: ModerationOpts
  /** The feed that comes with every pack. */
  fixed: GeneratorView
}

/** Which feeds come with the pack: out of those that one has saved, or of all. */
export function StepFeeds({state, dispatch, moderationOpts, fixed}: Props) {
  const {t} = useLingui()
  const [query, setQuery] = useState('')
  const {feeds, ...candidates} = useCandidates(query, fixed, state.feeds)
  return (
    <Container state={state} dispatch={dispatch}>
      <Candidates
        searchLabel={t`Search feeds`}
        query={query}
        setQuery={setQuery}
        {...candidates}
        items={feeds}
        keyOf={({uri}) => uri}
        renderItem={generator => (
          <WizardFeedCard
            btnType="checkbox"
            state={state}
            dispatch={dispatch}
            generator={generator}
            moderationOpts={moderationOpts}
          />
        )}
        emptyMessage={
          query
            ? t`No feeds found for “${query}”`
            : t`You have saved no feeds yet. Search for those that you want to share.`
        }
        loading={<FeedFeedLoadingPlaceholder />}
      />
    </Container>
  )
}

/** A pause in the typing this long starts a search. */
const PAUSE = 250

function useCandidates(query: string, fixed: GeneratorView, chosen: GeneratorView[]) {
  const text = query.trim()
  const words = useDebouncedValue(text, PAUSE)
  // Goes by the text as typed, not the delayed words, so clearing the field brings the saved feeds
  // back at once.
  const isSearch = text !== ''
  // Right after the first letter the delayed words are still empty, and no request is sent until
  // they catch up.
  const found = usePopularFeedsSearch({query: words, enabled: isSearch && words !== ''})
  const saved = useSavedFeeds()
  // useState keeps the choice as it was when the step opened. A feed ticked later therefore does
  // not jump to the top, and one that is unticked stays in the list to be ticked again.
  const [atFirst] = useState(chosen)
  const savedFeeds =
    saved.data?.feeds.flatMap(({type, view}) => (type === 'feed' ? view : [])) ?? []
  // The map below removes duplicates by address. A repeated feed keeps its first place but takes
  // its last view: A, B followed by B, C gives A, B, C, with B as the saved feeds have it.
  const all = isSearch ? (found.data ?? []) : [...atFirst, ...savedFeeds]
  // The own backend's feeds are known to this app alone.
  const once = new Map(all.filter(({uri}) => !getMirvakFeedStub(uri)).map(feed => [feed.uri, feed]))
  // The error and the retry belong to the source on show, so a failed search does not disturb the
  // saved feeds.
  const {error, refetch} = isSearch ? found : saved
  return {
    feeds: isSearch ? [...once.values()] : [fixed, ...once.values()],
    isLoading: isSearch ? !found.data && !error : saved.isPending || saved.isPlaceholderData,
    error,
    onRetry: () => void refetch(),
  }
}
