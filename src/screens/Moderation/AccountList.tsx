/*
 * Lays out a moderation list of accounts: a header, a note on what the list means, then either the
 * rows or an empty notice. The caller owns the query and passes both it and the accounts taken
 * from its pages. This code only decides which view fits and leaves the paging to PagedList.
 */
import type {ComponentProps} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import type {ProfileView} from '@/atproto/lexicon/actor'
import type {IconComponent} from '@/components/icons/template'
import * as Layout from '@/components/Layout'
import {PagedList} from '@/components/List/PagedList'
import {Empty} from '@/components/notes/Empty'
import {PersonRow} from '@/components/people/PersonRow'
import {ProfileCardFeedLoadingPlaceholder} from '@/components/placeholders/lists'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  testID: string
  title: string
  /** What it means to be on this list. */
  note: string
  emptyMessage: string
  emptyIcon: IconComponent
  accounts: ProfileView[]
  /**
   * Taken from PagedList's own props, so whatever that list needs of a query is asked of callers
   * here as well.
   */
  query: ComponentProps<typeof PagedList>['query']
}

/** The accounts that the reader has muted, or blocked. */
export function AccountList({
  testID,
  title,
  note,
  emptyMessage,
  emptyIcon,
  accounts,
  query,
}: Props) {
  const {isPending, hasNextPage, error} = query
  // Having no accounts so far isn't enough. A first page of 0 accounts with hasNextPage true gives
  // false here, so PagedList is shown and can go on to the next page; the same holds while loading
  // and after an error.
  const isEmpty = !accounts.length && !isPending && !hasNextPage && !error
  return (
    <Layout.Screen testID={testID}>
      <Layout.ViewHeader title={title} noBottomBorder />
      <Info note={note} />
      {isEmpty ? (
        <Empty icon={emptyIcon} sentence={emptyMessage} style={{paddingVertical: 72}} />
      ) : (
        <PagedList
          items={accounts}
          keyOf={({did}) => did}
          renderItem={({item}) => <PersonRow profile={item} />}
          loading={<ProfileCardFeedLoadingPlaceholder />}
          emptyMessage={emptyMessage}
          query={query}
        />
      )}
    </Layout.Screen>
  )
}

/**
 * The top margin of -1 pulls the box up by one, so its border overlaps the edge of what stands
 * above.
 */
function Info({note, style}: {note: string; style?: StyleProp<ViewStyle>}) {
  const {atoms} = useTheme()
  return (
    <View
      style={[
        a.w_full,
        a.px_xl,
        a.py_md,
        a.border_t,
        atoms.border_contrast_low,
        atoms.bg_contrast_25,
        {marginTop: -1},
        style,
      ]}
    >
      <Text style={[a.text_sm, a.leading_snug, a.text_center, atoms.text_contrast_medium]}>
        {note}
      </Text>
    </View>
  )
}
