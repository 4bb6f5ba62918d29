import {useLingui} from '@lingui/react/macro'
import {type ReactElement, type ReactNode, useRef, useState} from 'react'
import {View} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import * as Dialog from '@/components/Dialog'
import type {ListRef} from '@/components/List/List'
import {ListMaybePlaceholder} from '@/components/List/ListMaybePlaceholder'
import {cleanError} from '@/lib/errors/texts'
import {useSearchState} from '@/state/messages/queries/search'
import {useModerationOpts} from '@/state/moderation/options'
import {useSearchablePeople} from '@/state/people/useSearchablePeople'
import {DefaultProfileCard, ProfileCardSkeleton} from './DefaultProfileCard'
import {PeopleDialogHead} from './PeopleDialogHead'
import {SearchInput} from './PeopleSearchInput'

interface Props {
  title: string
  /** Draws each person in place of the usual row. */
  renderProfileCard?: (item: {profile: AnyProfileView}) => ReactElement | null
  /** With the DID of whoever was pressed. */
  onSelectChat?: (did: string) => void
  /** Whom the user writes with stands first. */
  showRecentConvos?: boolean
  /** Also the user, and those whom the user has blocked. */
  withAll?: boolean
  /** Above the people, as long as nothing is searched. */
  top?: ReactNode
}

/** The body of a dialog in which somebody is picked. */
export function SearchablePeopleList({
  title,
  renderProfileCard,
  onSelectChat,
  showRecentConvos = false,
  withAll,
  top,
}: Props) {
  const {t} = useLingui()
  const list = useRef<ListRef<AnyProfileView>>(null)
  const moderationOpts = useModerationOpts()
  const [headerHeight, setHeaderHeight] = useState(116)
  const {query, debouncedQuery, isSearching, setQuery} = useSearchState()
  const text = query.trim() ? debouncedQuery : ''
  const {people, isPending, error, refetch, loadMore} = useSearchablePeople(
    text,
    showRecentConvos,
    withAll,
  )
  const isLoading = isPending || !moderationOpts || (isSearching && !people.length)
  return (
    <>
      <PeopleDialogHead title={title} onHeight={setHeaderHeight}>
        <SearchInput
          testID="peopleSearch"
          value={query}
          onChange={words => {
            setQuery(words)
            list.current?.scrollToOffset({offset: 0, animated: false})
          }}
        />
      </PeopleDialogHead>
      <Dialog.Handle />
      <Dialog.InnerFlatList
        ref={list}
        headerOffset={headerHeight}
        data={isLoading ? [] : people}
        keyExtractor={({did}) => did}
        keyboardDismissMode="on-drag"
        keyboardShouldPersistTaps="handled"
        ListHeaderComponent={query ? null : <View>{top}</View>}
        renderItem={({item: profile}) => {
          if (renderProfileCard) return renderProfileCard({profile})
          if (!moderationOpts) return null
          return (
            <DefaultProfileCard
              profile={profile}
              moderationOpts={moderationOpts}
              onPress={did => onSelectChat?.(did)}
            />
          )
        }}
        onEndReachedThreshold={2}
        onEndReached={loadMore}
        ListEmptyComponent={
          isLoading ? (
            <View>
              {[1, 2, 3, 4, 5, 6, 7, 8].map(key => (
                <ProfileCardSkeleton key={key} />
              ))}
            </View>
          ) : (
            <ListMaybePlaceholder
              isError={!!error}
              errorMessage={error ? cleanError(error) : undefined}
              emptyType="results"
              emptyMessage={
                text ? t`Nobody found for “${text}”` : t`Follow people to find them here.`
              }
              onRetry={() => void refetch()}
            />
          )
        }
      />
    </>
  )
}
