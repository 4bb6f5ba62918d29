import {useEffect, useState} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'
import {moderatePost} from '@/atproto/moderation/decide'
import {PostControls} from '@/components/posts/controls/PostControls'
import {MainPostContent, MainPostFoot} from '@/components/posts/main/MainPost'
import {atoms as a} from '@/components/theme'
import {POST_TOMBSTONE, usePostShadow} from '@/state/cache/post-shadow'
import {useModerationOpts} from '@/state/moderation/options'

/**
 * A post as its thread will show it, without the picture that flies beside it. What stands under the words
 * waits for the second frame: the first one answers the press.
 */
export function FlyingPost({post}: {post: PostView}) {
  const shadowed = usePostShadow(post)
  const moderationOpts = useModerationOpts()
  const [isWhole, setWhole] = useState(false)
  useEffect(() => {
    const frame = requestAnimationFrame(() => setWhole(true))
    return () => cancelAnimationFrame(frame)
  }, [])
  if (shadowed === POST_TOMBSTONE || !moderationOpts) return null
  return (
    <>
      <MainPostContent
        hidePictures
        post={shadowed}
        moderation={moderatePost(shadowed, moderationOpts)}
      />
      {isWhole && (
        <>
          <MainPostFoot post={shadowed} />
          <PostControls
            big
            post={shadowed}
            logContext="PostThreadItem"
            onPressReply={() => {}}
            style={[a.px_lg, a.py_xs]}
          />
        </>
      )}
    </>
  )
}
