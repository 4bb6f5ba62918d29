import {useLingui} from '@lingui/react/macro'
import type {Ref} from 'react'
import {View} from 'react-native'
import {FeedPage} from '@/components/feed/FeedPage'
import {PersonGroup_Stroke2_Corner2_Rounded as People} from '@/components/icons/PersonGroup'
import {ShoppingBag_Stroke2_Corner0_Rounded as Shop} from '@/components/icons/ShoppingBag'
import {Sparkle_Stroke2_Corner0_Rounded as Sparkle} from '@/components/icons/Sparkle'
import {Empty} from '@/components/notes/Empty'
import {DISCOVER_FEED_URI} from '@/lib/constants'
import type {FeedDescriptor} from '@/state/queries/post-feed/types'
import {
  BUSINESS,
  DO,
  EAT,
  type ExploreTab,
  FOLLOWING,
  STAYS,
  SUGGESTED,
} from '@/state/shell/explore/tabs'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

const FEEDS: Record<ExploreTab, FeedDescriptor> = {
  [SUGGESTED]: `feedgen|${DISCOVER_FEED_URI}|suggested`,
  [FOLLOWING]: 'following',
  [EAT]: 'interest|food',
  [STAYS]: 'interest|journeys',
  [DO]: 'interest|culture',
}

interface Props {
  tab: ExploreTab
  isActive: boolean
  headerOffset: number
  scrollElRef: Ref<never>
}

/** What a tab of the explore page shows. */
export function TabContent({tab, ...page}: Props) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  if (tab === BUSINESS) {
    return (
      <View style={{paddingTop: page.headerOffset + 72}}>
        <Empty
          icon={Shop}
          sentence={t`What you sell, your orders and your money stand in your shop.`}
          action={{label: t`Open your shop`, onPress: () => navigation.navigate('ShopHome')}}
        />
      </View>
    )
  }
  return (
    <FeedPage
      {...page}
      testID={`explore-${tab}`}
      feed={FEEDS[tab] ?? `interest|${tab}`}
      renderEmptyState={() =>
        tab === FOLLOWING ? (
          <Empty
            icon={People}
            sentence={t`What the people you follow post shows here.`}
            action={{label: t`Find people`, onPress: () => navigation.push('Search')}}
            style={{paddingVertical: 72}}
          />
        ) : (
          <Empty
            icon={Sparkle}
            sentence={t`Nobody has posted about this yet. Come back later.`}
            style={{paddingVertical: 72}}
          />
        )
      }
    />
  )
}
