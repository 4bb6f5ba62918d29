import {View} from 'react-native'
import type {Threadgate} from '@/atproto/lexicon/feed'
import {atoms as a, useBreakpoints} from '@/components/theme'
import type {ThreadListItem} from '@/state/posts/queries/thread/types'
import {ThreadComposePrompt} from '../reply/ReplyBar'
import {ThreadItemReadMore, ThreadItemReadMoreUp, ThreadItemShowOtherReplies} from './more-rows'
import {
  ThreadItemAnchorNoUnauthenticated,
  ThreadItemPostNoUnauthenticated,
  ThreadItemPostTombstone,
} from './notes'
import {
  ThreadItemAnchorSkeleton,
  ThreadItemPostSkeleton,
  ThreadItemReplyComposerSkeleton,
} from './skeletons'
import {ThreadItemPost} from './ThreadItemPost'

interface Props {
  item: ThreadListItem
  index: number
  threadgateRecord?: Threadgate
  otherItemsVisible: boolean
  onPressReply: () => void
}

/** Any row but the thread's main post. */
export function ThreadRow({item, index, threadgateRecord, otherItemsVisible, onPressReply}: Props) {
  const {gtMobile} = useBreakpoints()
  switch (item.type) {
    case 'threadPost':
      return (
        <ThreadItemPost
          item={item}
          threadgateRecord={threadgateRecord}
          overrides={item.depth < 0 ? {topBorder: index === 0} : {moderation: otherItemsVisible}}
        />
      )
    case 'threadPostNoUnauthenticated':
      if (item.depth > 0) return null
      return item.depth === 0 ? (
        <ThreadItemAnchorNoUnauthenticated />
      ) : (
        <ThreadItemPostNoUnauthenticated item={item} />
      )
    case 'threadPostBlocked':
      return <ThreadItemPostTombstone type="blocked" isAnchor={item.depth === 0} />
    case 'threadPostNotFound':
      return <ThreadItemPostTombstone type="not-found" isAnchor={item.depth === 0} />
    case 'readMore':
      return <ThreadItemReadMore item={item} />
    case 'readMoreUp':
      return <ThreadItemReadMoreUp item={item} />
    case 'replyComposer':
      return (
        <View>
          {gtMobile && <ThreadComposePrompt onPressCompose={onPressReply} style={a.m_lg} />}
        </View>
      )
    case 'showOtherReplies':
      return <ThreadItemShowOtherReplies onPress={item.onPress} />
    case 'skeleton':
      if (item.item === 'anchor') return <ThreadItemAnchorSkeleton />
      if (item.item === 'reply') return <ThreadItemPostSkeleton index={index} />
      return <ThreadItemReplyComposerSkeleton />
    default:
      return null
  }
}
