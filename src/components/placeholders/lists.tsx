import type {ComponentType} from 'react'
import {View} from 'react-native'
import {
  ChatListItemLoadingPlaceholder,
  FeedLoadingPlaceholder,
  NotificationLoadingPlaceholder,
  PostLoadingPlaceholder,
  ProfileCardLoadingPlaceholder,
} from './items'

/** A screenful of one item's placeholder. */
function repeat(Item: ComponentType, count: number) {
  const items = Array.from({length: count}, (_, index) => <Item key={String(index)} />)
  return () => <View>{items}</View>
}

export const PostFeedLoadingPlaceholder = repeat(PostLoadingPlaceholder, 8)
export const NotificationFeedLoadingPlaceholder = repeat(NotificationLoadingPlaceholder, 11)
export const ProfileCardFeedLoadingPlaceholder = repeat(ProfileCardLoadingPlaceholder, 11)
export const FeedFeedLoadingPlaceholder = repeat(FeedLoadingPlaceholder, 11)
export const ChatListLoadingPlaceholder = repeat(ChatListItemLoadingPlaceholder, 11)
