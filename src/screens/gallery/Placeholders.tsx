/*
 * Stacks the loading placeholders of posts, notifications, profile cards, feeds and chats.
 */
import {View} from 'react-native'
import {
  ChatListItemLoadingPlaceholder,
  FeedLoadingPlaceholder,
  NotificationLoadingPlaceholder,
  PostLoadingPlaceholder,
  ProfileCardLoadingPlaceholder,
} from '@/components/placeholders/items'
import {atoms as a} from '@/components/theme'

export function Placeholders() {
  // The negative margin takes back a side padding of px_lg, so that the rows reach as wide as they
  // do in a real list.
  return (
    <View style={[a.gap_lg, {marginHorizontal: -a.px_lg.paddingLeft}]}>
      <PostLoadingPlaceholder />
      <NotificationLoadingPlaceholder />
      <ProfileCardLoadingPlaceholder />
      <FeedLoadingPlaceholder />
      <ChatListItemLoadingPlaceholder />
    </View>
  )
}
