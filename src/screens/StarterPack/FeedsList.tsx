/*
 * Shows the feeds of a starter pack as one page of a pager. The pager's `page` supplies the scroll
 * ref, the header height and the least height, and the list takes them over so that it scrolls
 * together with the header they share.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import type {GeneratorView} from '@/atproto/lexicon/feed'
import * as FeedCard from '@/components/feed-card/FeedCard'
import {HashtagWide_Stroke1_Corner0_Rounded as Hashtag} from '@/components/icons/HashtagWide'
import {List} from '@/components/List/List'
import {Empty} from '@/components/notes/Empty'
import type {PageProps} from '@/components/Pager/PagerItem'
import {FeedFeedLoadingPlaceholder} from '@/components/placeholders/lists'
import {atoms as a, useTheme} from '@/components/theme'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'

interface Props {
  page: PageProps
  /** Absent until they have loaded. */
  feeds?: GeneratorView[]
}

/**
 * Undefined and empty `feeds` both give a list without rows, and the empty component tells them
 * apart: a placeholder for undefined, the sentence for an empty array. Passing `[]` before loading
 * ends would claim too early that there are none. Row 0 has no top border and later rows have a
 * hairline, so lines stand only between cards.
 */
export function FeedsList({page, feeds}: Props) {
  const {t} = useLingui()
  const {border_contrast_low} = useTheme().atoms
  const bottom = useBottomBarOffset(20)
  return (
    <List
      ref={page.scrollElRef}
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
      headerOffset={page.headerHeight}
      contentContainerStyle={{minHeight: page.minHeight, paddingBottom: bottom}}
      showsVerticalScrollIndicator={false}
      nestedScrollEnabled
      ListEmptyComponent={
        feeds ? (
          <Empty
            icon={Hashtag}
            sentence={t`There are no feeds in this starter pack.`}
            style={{paddingVertical: 56}}
          />
        ) : (
          <FeedFeedLoadingPlaceholder />
        )
      }
    />
  )
}
