import {useLingui} from '@lingui/react/macro'
import {type ReactElement, useState} from 'react'
import {type GestureResponderEvent, View} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {ListItemView} from '@/atproto/lexicon/graph'
import {Button, ButtonText} from '@/components/Button/Button'
import {ErrorMessage} from '@/components/feeds/errors/ErrorMessage'
import {List} from '@/components/List/List'
import {LoadMoreRetryBtn} from '@/components/List/LoadMoreRetryBtn'
import {Loader} from '@/components/Loader/Loader'
import type {PageProps} from '@/components/Pager/PagerItem'
import {PersonRow} from '@/components/people/PersonRow'
import {ProfileCardFeedLoadingPlaceholder} from '@/components/placeholders/lists'
import {atoms as a} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {useListMembersQuery} from '@/state/lists/queries/list-members/query'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'

interface Props {
  list: string
  page: PageProps
  renderEmptyState: () => ReactElement
  /** For the list's owner: opens the lists that somebody is in. */
  onEdit?: (event: GestureResponderEvent, profile: AnyProfileView) => void
  /** Where a follow is counted that is pressed here; without it, the rows have no button for that. */
  followContext?: string
}

type Row = ListItemView | {uri: 'empty' | 'error' | 'loading' | 'more-error' | 'more'}

const isMember = (row: Row): row is ListItemView => 'subject' in row

/** The people of a list. */
export function ListMembers({list, page, renderEmptyState, onEdit, followContext}: Props) {
  const {t} = useLingui()
  const {scrollElRef, headerHeight, minHeight} = page
  const query = useListMembersQuery(list)
  const {data, error, isFetching, isFetchNextPageError, hasNextPage, fetchNextPage} = query
  const [isRefreshing, setRefreshing] = useState(false)
  const bottom = useBottomBarOffset(24 + 56)
  const members = data?.pages.flatMap(({items}) => items) ?? []
  // A failed next page wins over one that is loading, so there is at most one such row.
  const more = isFetchNextPageError ? 'more-error' : query.isFetchingNextPage ? 'more' : undefined
  // Read only while there are no members. An error wins over data, so a failed list is not
  // mistaken for an empty one.
  const state = error ? 'error' : data ? 'empty' : 'loading'
  // With 50 members and a next page on its way this makes 51 rows; with none it makes exactly one.
  // Members already loaded stay in sight when an error comes up.
  const rows: Row[] = members.length
    ? [...members, ...(more ? [{uri: more} as const] : [])]
    : [{uri: state}]

  const render = (row: Row) => {
    if (isMember(row)) {
      const {subject} = row
      // With a followContext, onEdit is not used: a row offers one or the other.
      return followContext ? (
        <PersonRow profile={subject} logContext={followContext} />
      ) : (
        <Member profile={subject} onEdit={onEdit} />
      )
    }
    switch (row.uri) {
      case 'empty':
        return renderEmptyState()
      case 'error':
        return (
          <ErrorMessage message={cleanError(error)} onPressTryAgain={() => void query.refetch()} />
        )
      case 'more-error':
        return (
          <LoadMoreRetryBtn
            label={t`More people could not be loaded. Tap to try again.`}
            onPress={() => void fetchNextPage()}
          />
        )
      case 'loading':
        return <ProfileCardFeedLoadingPlaceholder />
      case 'more':
        return (
          <View style={[a.align_center, a.py_lg]}>
            <Loader size="md" />
          </View>
        )
    }
  }
  return (
    <List
      ref={scrollElRef}
      testID="listMembers"
      data={rows}
      keyExtractor={({uri}) => uri}
      renderItem={({item}) => render(item)}
      headerOffset={headerHeight}
      contentContainerStyle={{minHeight, paddingBottom: bottom}}
      nestedScrollEnabled
      onEndReachedThreshold={3}
      onEndReached={() => {
        // isFetching holds this back during a refetch as well as during a next page. After an
        // error nothing is asked for by scrolling; the retry row calls fetchNextPage itself.
        if (hasNextPage && !isFetching && !error) void fetchNextPage()
      }}
      refreshing={isRefreshing}
      onRefresh={async () => {
        // A flag of its own, since isFetching is also true for next pages, which must not show the
        // sign of a pull.
        setRefreshing(true)
        await query.refetch()
        setRefreshing(false)
      }}
    />
  )
}

function Member({profile, onEdit}: {profile: AnyProfileView} & Pick<Props, 'onEdit'>) {
  const {t} = useLingui()
  return (
    <PersonRow
      profile={profile}
      action={
        onEdit ? (
          <Button
            testID={`user-${profile.handle}-editBtn`}
            label={t`Edit`}
            size="small"
            color="secondary"
            onPress={event => {
              // Keeps the press from going on to whatever the button lies in, so that editing does
              // not count as a press on the row, too.
              event.stopPropagation()
              onEdit(event, profile)
            }}
          >
            <ButtonText>{t`Edit`}</ButtonText>
          </Button>
        ) : null
      }
    />
  )
}
