import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** What the account has just posted, the newest first: the feed that its writer looks at does not have it yet. */
const newPosts = createStore<readonly string[]>([])

export const useNewPosts = () => newPosts.useValue()
export const keepNewPost = (uri: string) =>
  newPosts.set(uris => [uri, ...uris.filter(other => other !== uri)])
export const forgetNewPosts = () => newPosts.set([])

registerAccountReset('new posts', forgetNewPosts)
