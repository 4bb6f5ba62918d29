import {type ReactNode, useState} from 'react'
import {Pressable, View} from 'react-native'
import type {Post, PostView, Threadgate} from '@/atproto/lexicon/feed'
import {useRow} from '@/components/kit/row'
import {PreviewableUserAvatar} from '@/components/people/UserAvatar/PreviewableUserAvatar'
import {useOpenPost} from '@/components/posts/open-post'
import {PostBody} from '@/components/posts/PostBody'
import {PostRepliedToUri} from '@/components/posts/PostRepliedTo'
import {CoveredReply} from '@/components/posts/thread/CoveredReply'
import {LINEAR_AVI_WIDTH, TREE_AVI_WIDTH} from '@/components/posts/thread/layout'
import {atoms as a, useTheme} from '@/components/theme'
import {groundPress, patientPress} from '@/platform/presses'
import {POST_TOMBSTONE, usePostShadow} from '@/state/cache/post-shadow'
import type {Shadow} from '@/state/cache/shadowed'
import type {ThreadPostItem} from '@/state/posts/queries/thread/types'
import {replyTargetOf, useReplyTo} from '../reply/reply-context'
import {useThreadView} from '../view-context'
import {
  DeletedPost,
  ReplyLine,
  type RowOverrides,
  ThreadItemPostOuterWrapper,
  ThreadItemPostParentReplyLine,
} from './row-frame'
import {TreeBranch} from './TreeBranch'

interface Props {
  item: ThreadPostItem
  overrides?: RowOverrides
  threadgateRecord?: Threadgate
}

/** A post above or below the one that a thread is about. */
export function ThreadItemPost({item, overrides, threadgateRecord}: Props) {
  const post = usePostShadow(item.value.post)
  if (post === POST_TOMBSTONE) return <ThreadItemPostDeleted item={item} overrides={overrides} />
  return (
    <ThreadItemPostInner
      key={post.uri}
      item={item}
      postShadow={post}
      overrides={overrides}
      threadgateRecord={threadgateRecord}
    />
  )
}

function ThreadItemPostDeleted({item, overrides}: Pick<Props, 'item' | 'overrides'>) {
  return (
    <ThreadItemPostOuterWrapper item={item} overrides={overrides}>
      <ThreadItemPostParentReplyLine item={item} />
      <DeletedPost />
      <View style={{height: 4}} />
    </ThreadItemPostOuterWrapper>
  )
}

type InnerProps = Props & {postShadow: Shadow<PostView>}

function ThreadItemPostInner({item, postShadow: post, overrides, threadgateRecord}: InnerProps) {
  const isTree = useThreadView() === 'tree' && item.depth > 0
  const {author} = post
  const {moderation} = item
  const replyTo = useReplyTo()
  const avatar = (
    <PreviewableUserAvatar
      profile={author}
      size={isTree ? TREE_AVI_WIDTH : LINEAR_AVI_WIDTH}
      moderation={moderation.ui('avatar')}
    />
  )
  const Frame = isTree ? TreeFrame : LinearFrame
  return (
    <Frame item={item} post={post} overrides={overrides} avatar={avatar}>
      <PostBody
        post={post}
        record={post.record as Post}
        moderation={moderation}
        logContext="PostThreadItem"
        answered={item.ui.answeredUri && <PostRepliedToUri uri={item.ui.answeredUri} />}
        threadgateRecord={threadgateRecord}
        onPressReply={() => replyTo(replyTargetOf(post, moderation))}
        variant={isTree ? 'compact' : undefined}
        controlsStyle={a.pt_xs}
      />
    </Frame>
  )
}

interface FrameProps extends Pick<Props, 'item' | 'overrides'> {
  post: PostView
  avatar: ReactNode
  children: ReactNode
}

/** One below the other, joined by a line under their pictures. */
function LinearFrame({item, post, overrides, avatar, children}: FrameProps) {
  const row = useRow()
  return (
    <PressableRow post={post}>
      <ThreadItemPostOuterWrapper item={item} overrides={overrides}>
        <ThreadItemPostParentReplyLine item={item} />
        <Cover item={item} overrides={overrides}>
          <View style={[row, a.gap_md]}>
            <View style={{width: LINEAR_AVI_WIDTH}}>
              {avatar}
              {(item.ui.showChildReplyLine || item.ui.precedesChildReadMore) && (
                <ReplyLine style={a.mt_xs} />
              )}
            </View>
            <View style={[a.flex_1, {minWidth: 0}]}>{children}</View>
          </View>
        </Cover>
      </ThreadItemPostOuterWrapper>
    </PressableRow>
  )
}

/** Each as far in as it is deep, hung on the line of the post that it answers. */
function TreeFrame({item, post, overrides, avatar, children}: FrameProps) {
  return (
    <PressableRow post={post}>
      <TreeBranch
        depth={item.depth}
        skipped={item.ui.skippedIndentIndices}
        isLastChild={item.ui.isLastChild}
        hasChildren={item.ui.showChildReplyLine || item.ui.precedesChildReadMore}
        hasBorder={item.depth === 1}
        head={avatar}
      >
        <Cover item={item} overrides={overrides}>
          {children}
        </Cover>
      </TreeBranch>
    </PressableRow>
  )
}

function PressableRow({post, children}: {post: PostView; children: ReactNode}) {
  const {bg_contrast_25} = useTheme().atoms
  const openPost = useOpenPost()
  return (
    <Pressable
      testID={`postThreadItem-by-${post.author.handle}`}
      {...groundPress}
      {...patientPress}
      onPress={() => openPost(post)}
      style={({pressed}) => pressed && bg_contrast_25}
    >
      {children}
    </Pressable>
  )
}

/** A reply that moderation hides is one line until the reader opens it. */
function Cover({item, overrides, children}: Pick<FrameProps, 'item' | 'overrides' | 'children'>) {
  const [isOpen, setIsOpen] = useState(false)
  const isCovered = item.isBlurred && item.depth !== 0 && !overrides?.moderation && !isOpen
  return isCovered ? <CoveredReply item={item} onOpen={() => setIsOpen(true)} /> : children
}
