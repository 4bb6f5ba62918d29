/*
 * Searches feeds with the typed words and lists what fits, one bordered row for a feed. The search
 * is enabled only while the page is active and there are words, and its result goes to the list as
 * a single finished page. Without words a hint stands in place of the list.
 */
import {useLingui} from '@lingui/react/macro'
import type {Ref} from 'react'
import {StyleSheet, View} from 'react-native'
import type {GeneratorView} from '@/atproto/lexicon/feed'
import * as FeedCard from '@/components/feeds/card/FeedCard'
import type {ListRef} from '@/components/List/List'
import {PagedList} from '@/components/List/PagedList'
import {atoms as a, useTheme} from '@/components/theme'
import {usePopularFeedsSearch} from '@/state/feeds/queries/source/popular'
import {EmptyState, Failed, Loader, NoResultsText} from './states'

interface Props {
  query: string
  active: boolean
  ref?: Ref<ListRef<GeneratorView>>
}

/** There is one page of them. */
const ALONE = {hasNextPage: false, isFetchingNextPage: false, fetchNextPage: async () => {}}

/**
 * An empty query returns early, but only after the hooks, because React needs them in the same
 * order on each render.
 */
export function SearchScreenFeedsResults({query, active, ref}: Props) {
  const {t} = useLingui()
  const search = usePopularFeedsSearch({query, enabled: active && query !== ''})
  // What the words before have found is no answer to these.
  const feeds = search.isPlaceholderData ? undefined : search.data
  if (!query) return <EmptyState messageText={t`Type a word to find feeds.`} />
  // ALONE is spread after the search, so its paging flags win. isPending follows feeds and not the
  // search: while placeholder data is held back, the list counts as pending and not as empty.
  return (
    <PagedList
      ref={ref}
      items={feeds ?? []}
      keyOf={({uri}) => uri}
      renderItem={({item, index}) => <FeedRow feed={item} isFirst={index === 0} />}
      loading={<Loader />}
      empty={
        <EmptyState>
          <NoResultsText query={query} />
        </EmptyState>
      }
      failed={<Failed error={search.error} onRetry={() => void search.refetch()} />}
      list={{keyboardDismissMode: 'on-drag'}}
      query={{...search, ...ALONE, isPending: !feeds}}
    />
  )
}

/**
 * The first row has no top line, so hairlines fall only between rows.
 */
export function FeedRow({feed, isFirst = false}: {feed: GeneratorView; isFirst?: boolean}) {
  const {atoms} = useTheme()
  return (
    <View
      style={[
        a.px_lg,
        a.py_lg,
        atoms.border_contrast_low,
        !isFirst && {borderTopWidth: StyleSheet.hairlineWidth},
      ]}
    >
      <FeedCard.Default view={feed} />
    </View>
  )
}
