/*
 * Joins the header and the list of people in the follow dialog. It owns the search text, the
 * chosen interest and the header's height. The text is trimmed and throttled before it reaches
 * usePeopleToFollow together with the interest, and the result feeds the list, its footer and its
 * empty state. Typing or choosing a tab also sends the list back to its top.
 */
import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {View} from 'react-native'
import * as Dialog from '@/components/Dialog'
import type {ListRef} from '@/components/List/List'
import {ListMaybePlaceholder} from '@/components/List/ListMaybePlaceholder'
import {NextPage} from '@/components/List/NextPage'
import {PeopleLoading} from '@/components/people/PeopleLoading'
import {PersonRow} from '@/components/people/PersonRow'
import {atoms as a, useTheme} from '@/components/theme'
import {useThrottledValue} from '@/lib/async/slow-values'
import {cleanError} from '@/lib/errors/texts'
import type {Person} from '@/lib/people/suggested'
import type {ProgressGuide} from '@/state/feeds/progress-guide'
import {ALL, usePeopleToFollow} from '@/state/people/usePeopleToFollow'
import {Header} from './Header'

/**
 * Spaces out the changes of the search, so that not every key pressed starts another query.
 */
const SEARCH_EVERY = 400

/** The dialog's body: people of an interest, or those whom a search finds. */
export function PeopleToFollow({guide}: {guide?: ProgressGuide}) {
  const list = useRef<ListRef<Person>>(null)
  // A first guess, used until the header reports its real height.
  const [headerHeight, setHeaderHeight] = useState(156)
  const [searchText, setSearchText] = useState('')
  const [selectedInterest, setSelectedInterest] = useState(ALL)
  // Trimmed first, so spaces around the words do not make a different search. The field itself
  // keeps the text as typed.
  const search = useThrottledValue(searchText.trim(), SEARCH_EVERY)
  const found = usePeopleToFollow(search, selectedInterest)
  const {people, error, hasNextPage, isFetchingNextPage, fetchNextPage} = found
  // The header floats over the list, so the top lies at minus its height, -156 before it is
  // measured, and not at 0. There is no animation, because the rows are about to be replaced.
  const toTop = () => list.current?.scrollToOffset({offset: -headerHeight, animated: false})
  return (
    <>
      <Header
        guide={guide}
        searchText={searchText}
        setSearchText={text => {
          setSearchText(text)
          toTop()
        }}
        setHeaderHeight={setHeaderHeight}
        selectedInterest={selectedInterest}
        onSelectTab={interest => {
          // Without the jump, a reader far down one interest would land in the middle of the next.
          setSelectedInterest(interest)
          toTop()
        }}
      />
      <Dialog.Handle />
      <Dialog.InnerFlatList
        ref={list}
        headerOffset={headerHeight}
        data={people}
        keyExtractor={({did}) => did}
        keyboardDismissMode="on-drag"
        renderItem={({item}) => <FollowProfileCard profile={item} />}
        ItemSeparatorComponent={Line}
        onEndReachedThreshold={2}
        onEndReached={() => {
          // The threshold of 2 calls this two screenfuls before the end, and possibly several
          // times. The checks prevent a request past the last page, a second one while a page is
          // loading, and automatic retries after an error.
          if (hasNextPage && !isFetchingNextPage && !error) void fetchNextPage()
        }}
        ListEmptyComponent={<Nobody {...found} search={search} />}
        ListFooterComponent={people.length ? <NextPage query={found} /> : null}
      />
    </>
  )
}

/**
 * Borderless, because Line already draws the separators between rows.
 */
const FollowProfileCard = ({profile}: {profile: Person}) => (
  <PersonRow profile={profile} noBorder logContext="PostOnboardingFindFollows" />
)

function Line() {
  const {palette} = useTheme()
  return <View style={[a.border_t, {borderColor: palette.contrast_100}]} />
}

/**
 * Stands in for an empty list in three cases: still loading, failed, or nobody to show. It gets
 * the throttled search, so the message names what was looked up and not what is being typed.
 */
function Nobody({
  search,
  isPending,
  error,
  refetch,
}: {search: string} & Pick<
  ReturnType<typeof usePeopleToFollow>,
  'isPending' | 'error' | 'refetch'
>) {
  const {t} = useLingui()
  // An error goes past the loading rows even while pending, so that the retry is offered.
  if (isPending && !error) return <PeopleLoading />
  return (
    <ListMaybePlaceholder
      isError={Boolean(error)}
      errorMessage={error ? cleanError(error) : undefined}
      emptyType="results"
      emptyMessage={
        search ? t`Nobody found for “${search}”` : t`You follow everybody we would suggest here.`
      }
      onRetry={refetch}
    />
  )
}
