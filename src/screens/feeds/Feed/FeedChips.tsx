import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {ChoiceChips} from '@/components/controls/ChoiceChips'
import {AtRest} from '@/components/layer/Layer'
import {atoms as a} from '@/components/theme'
import {DISCOVER, type FeedDescriptor, FOLLOWING} from '@/lib/feeds/api/descriptor'
import type {HomeFeed} from '@/state/feeds/home-feeds'

interface Props {
  feeds: readonly HomeFeed[]
  current: FeedDescriptor
  onPick: (feed: FeedDescriptor) => void
}

/** The feeds to choose from, above the first post. */
export function FeedChips({feeds, current, onPick}: Props) {
  const {t} = useLingui()
  const navigation = useNavigation()
  const names: Record<FeedDescriptor, string> = {
    [DISCOVER]: t`For you`,
    [FOLLOWING]: t({message: 'Following', context: 'The people one follows'}),
  }
  return (
    // One that is known late comes to stand before others, in the reader's order.
    <AtRest of={feeds.map(({feed}) => feed)}>
      <ChoiceChips
        size="medium"
        choices={feeds.map(({feed, info}) => ({key: feed, name: names[feed] ?? info?.displayName}))}
        chosen={current}
        onChoose={onPick}
        more={{
          testID: 'openFeeds',
          label: t`Find and arrange feeds`,
          onPress: () => navigation.navigate('Feeds'),
        }}
        style={a.pb_xs}
      />
    </AtRest>
  )
}
