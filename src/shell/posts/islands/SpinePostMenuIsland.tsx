import {useState} from 'react'
import {View} from 'react-native'
import type {Post} from '@/atproto/lexicon/feed'
import type {DialogControl} from '@/components/Dialog'
import {absentDialog} from '@/components/Dialog/registry'
import {IslandEmbedContext, MenuContext} from '@/components/Menu/context'
import {PostMenuItems} from '@/components/posts/menu/PostMenuItems'
import {atoms as a} from '@/components/theme'
import {readableText} from '@/state/composer/sound-notice'
import type {PostIslands, PostMenuRecord} from '@/state/posts/island-bus'

interface Props extends Pick<PostIslands['post-menu'], 'post' | 'menu'> {
  onClose: (after?: () => void) => void
}

/** A post's menu. Its items close the island as they would close their own sheet. */
export function SpinePostMenuIsland({post, menu = menuOf(post), onClose}: Props) {
  const [ref] = useState(() => ({current: absentDialog}))
  const control: DialogControl = {
    ref,
    isOpen: true,
    open() {},
    close: onClose,
  }
  return (
    <MenuContext value={{control}}>
      <IslandEmbedContext value>
        <View style={[a.px_md, a.pt_xl, a.pb_md]}>
          <PostMenuItems {...menu} post={post} />
        </View>
      </IslandEmbedContext>
    </MenuContext>
  )
}

function menuOf(post: PostMenuRecord['post']): PostMenuRecord {
  const record = post.record as Post
  return {
    testID: 'postMenu',
    post,
    record,
    timestamp: post.indexedAt,
    logContext: 'Post',
    richText: readableText(record),
  }
}
