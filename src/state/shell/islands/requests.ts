import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** An island that opens on a request, keeps the first one while it is open, and can open on the last again. */
function createIslandRequest<Request>(name: string) {
  const store = createStore<Request | null>(null)
  let last: Request | undefined
  const open = (request: Request) => {
    if (store.get()) return
    last = request
    store.set(request)
  }
  const close = () => store.set(null)
  registerAccountReset(name, () => {
    last = undefined
    close()
  })
  return {
    open,
    close,
    reopen() {
      if (last) open(last)
    },
    useRequest: () => store.useValue(),
  }
}

/** The account that the island is about, and which of its two faces shows. */
export interface ProfileIslandRequest {
  did: string
  show: 'share' | 'views'
}

const profile = createIslandRequest<ProfileIslandRequest>('profile island')
export const openProfileIsland = profile.open
export const reopenProfileIsland = profile.reopen
export const closeProfileIsland = profile.close
export const useProfileIsland = profile.useRequest

/** A saved account that needs its password again. */
interface SignInRequest {
  did: string
}

const signIn = createIslandRequest<SignInRequest>('sign-in island')
export const openIslandSignIn = signIn.open
export const closeIslandSignIn = signIn.close
export const useIslandSignIn = signIn.useRequest
