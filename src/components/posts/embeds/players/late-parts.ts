import type {ComponentType} from 'react'

/** What a post's video offers under it. Each looks by itself whether the post is one of its own. */
export const VIDEO_STRIPS: readonly ComponentType<{postUri: string}>[] = []
