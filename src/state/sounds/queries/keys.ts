/**
 * Builds the query keys for sounds, all under one root: TanStack Query matches keys by their
 * beginning, so `SOUNDS_RQKEY` reaches each of them.
 */
const ROOT = 'sounds'

/** All that is known of sounds. */
export const SOUNDS_RQKEY = [ROOT]
export const SOUND_BY_POST_RQKEY = (postUri: string) => [ROOT, 'by-post', postUri]
export const SOUND_RQKEY = (id: string) => [ROOT, 'one', id]
export const SOUND_STATUS_RQKEY = (id: string) => [ROOT, 'status', id]
export const SOUNDS_FOR_POSTS_RQKEY = (postUris: string[]) => [ROOT, 'for-posts', postUris]
export const SOUND_POSTS_RQKEY = (id: string) => [ROOT, 'posts', id]
export const TRENDING_SOUNDS_RQKEY = (text: string) => [ROOT, 'trending', text]
export const SOUND_SAVED_STATUS_RQKEY = (id: string) => [ROOT, 'saved', id]
/**
 * Kept apart from `saved`, so invalidating this list leaves the marks of single sounds alone.
 */
export const SAVED_SOUNDS_RQKEY = [ROOT, 'saved-list']
