import type {RefObject} from 'react'
import type {GestureResponderEvent, HostInstance} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {rectOf} from '@/components/media/rect-of'
import {isCovered} from '@/components/moderation/ContentHider'
import {useOpenPost} from '@/components/posts/open-post'
import {mediaOf} from '@/lib/records/post'
import {logger} from '@/logger'
import {openVideoLightbox} from '@/state/videos/lightbox'
import type {VideoFeedSource} from '@/state/videos/source'
import {posterOf} from './measures'

export interface CardDoor {
  post: PostView
  moderation: ModerationDecision
  /** What is watched after this post, or a function that tells when the card is pressed. */
  sourceContext: VideoFeedSource | (() => VideoFeedSource)
  /** Pictures open in their thread, and not full screen. */
  imagesOpenThread?: boolean
  /** It is opened as pictures are, whatever it holds. */
  forcePostThread?: boolean
  /** Called first with every press. */
  onInteract?: () => void
}

/** Opens what a card shows: a thread with its pictures, or the full-screen feed at this post. */
export function useOpenCard(
  {post, moderation, sourceContext, imagesOpenThread, forcePostThread, onInteract}: CardDoor,
  frame: RefObject<HostInstance | null>,
  aspectRatio: number,
) {
  const openPost = useOpenPost()
  const isImages = mediaOf(post)?.type === 'images'
  const isHidden = isHiddenCard(moderation)
  const thumbUri = isHidden ? undefined : posterOf(post)

  const openThread = (event: GestureResponderEvent) => {
    const picture = thumbUri ? {view: frame, thumbUri} : undefined
    try {
      openPost(post, {event, moderation, picture})
      return true
    } catch (error) {
      logger.warn('video card: the thread could not be opened', {safeMessage: error})
      return false
    }
  }
  return async (event: GestureResponderEvent) => {
    onInteract?.()
    if (imagesOpenThread && isImages && openThread(event)) return
    const thumbRect = await rectOf(frame)
    openVideoLightbox({
      contentType: forcePostThread || isImages ? 'image' : 'video',
      sourceContext: typeof sourceContext === 'function' ? sourceContext() : sourceContext,
      initialPostUri: post.uri,
      thumbRect,
      thumbnailUri: thumbUri ?? null,
      aspectRatio,
      ...(thumbRect && {flight: false}),
    })
  }
}

/** Moderation covers its picture: it is neither shown nor played. */
export const isHiddenCard = (moderation: ModerationDecision) =>
  isCovered(moderation.ui('contentMedia')) || isCovered(moderation.ui('contentList'))
