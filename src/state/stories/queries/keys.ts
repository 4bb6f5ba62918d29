const ROOT = 'stories'

export const STORIES_FEED_RQKEY = [ROOT, 'feed']
export const AUTHOR_STORIES_ROOT = [ROOT, 'author']
export const AUTHOR_STORIES_RQKEY = (did: string) => [...AUTHOR_STORIES_ROOT, did]
export const STORY_MEDIA_URL_RQKEY = (key: string) => [ROOT, 'media-url', key]
/** Who has stories, for every list of people that was asked about. */
export const STORY_HOSTS_ROOT = [ROOT, 'hosts']
/** `dids` are distinct and sorted. */
export const HOSTS_WITH_STORIES_RQKEY = (dids: string[]) => [...STORY_HOSTS_ROOT, dids]
export const STORY_VIEWERS_RQKEY = (id: string) => [ROOT, 'viewers', id]
export const STORY_REPLIES_RQKEY = (id: string) => [ROOT, 'replies', id]
export const STORY_LISTS_RQKEY = [ROOT, 'lists']
export const STORY_LIST_DETAIL_RQKEY = (id: string) => [ROOT, 'list', id]
