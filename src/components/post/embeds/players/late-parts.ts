import type {ComponentType} from 'react'
import type {VideoView} from '@/atproto/lexicon/embed'

/** Plays a post's video in place of its poster. Without one, a press on the poster opens the post. */
export const VIDEO_PLAYER: ComponentType<{embed: VideoView; onEnd: () => void}> | undefined =
  undefined

/** What a post's video offers under it. Each looks by itself whether the post is one of its own. */
export const VIDEO_STRIPS: readonly ComponentType<{postUri: string}>[] = []
