import type {ThreadSort, ThreadView} from './types'

/** Every cached thread lies under this: to mark it stale refreshes each thread that is open. */
export const postThreadQueryKeyRoot = 'post-thread-v2'

export const createPostThreadQueryKey = (request: {
  anchor: string
  sort: ThreadSort
  view: ThreadView
}) => [postThreadQueryKeyRoot, request]

export const createPostThreadOtherQueryKey = (request: {anchor: string}) => [
  postThreadQueryKeyRoot,
  'other',
  request,
]
