/*
 * Draws the feeds of a starter pack as a list within a pager page. The pack is read by its URI,
 * and the list's empty slot tells apart the states without rows: still loading, failed with a way
 * to try again, or really none. The scroll ref, header height and minimum height come from the
 * pager, which ties the list to the header above the tabs.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import * as FeedCard from '@/components/feeds/card/FeedCard'
import {ErrorMessage} from '@/components/feeds/errors/ErrorMessage'
import {HashtagWide_Stroke1_Corner0_Rounded as Hashtag} from '@/components/icons/HashtagWide'
import {List} from '@/components/List/List'
import {Empty} from '@/components/notes/Empty'
import type {PageProps} from '@/components/Pager/PagerItem'
import {FeedFeedLoadingPlaceholder} from '@/components/placeholders/lists'
import {atoms as a, useTheme} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useStarterPackQuery} from '@/state/starter-packs/queries/query'

/** The feeds of a pack. One that was opened from a card comes without them, and is still being read. */
export function FeedsList({page, uri}: {page: PageProps; uri: string}) {
  const {t} = useLingui()
  const {scrollElRef, headerHeight, minHeight} = page
  // isFetching and not a first-load flag: a pack taken from a card is already there as data while
  // its feeds are still on their way.
  const {data, error, isFetching, refetch} = useStarterPackQuery({uri})
  // Undefined must stay distinct from an empty array. With undefined the placeholder or the error
  // can show; with [] the reader sees the empty note, even during a later refetch.
  const feeds = data?.feeds
  const {border_contrast_low} = useTheme().atoms
  const bottom = useBottomBarOffset(20)
  return (
    <List
      ref={scrollElRef}
      testID="starterPackFeeds"
      data={feeds ?? []}
      keyExtractor={({uri}) => uri}
      renderItem={({item, index}) => (
        <View
          style={[
            a.p_lg,
            border_contrast_low,
            {borderTopWidth: index ? StyleSheet.hairlineWidth : 0},
          ]}
        >
          <FeedCard.Default view={item} />
        </View>
      )}
      headerOffset={headerHeight}
      contentContainerStyle={{minHeight, paddingBottom: bottom}}
      showsVerticalScrollIndicator={false}
      nestedScrollEnabled
      ListEmptyComponent={
        isFetching && !feeds ? (
          <FeedFeedLoadingPlaceholder />
        ) : error && !feeds ? (
          <ErrorMessage message={cleanError(error)} onPressTryAgain={() => void refetch()} />
        ) : (
          <Empty icon={Hashtag} sentence={t`There are no feeds in this starter pack.`} page />
        )
      }
    />
  )
}
