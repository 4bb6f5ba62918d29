import {createStore} from '@/base/store'
import {currentAccount} from '@/state/session/current-account'

/** The account that was made on this phone and has not been shown around yet. */
const newcomer = createStore<{did?: string; isBeingMade: boolean}>({isBeingMade: false})

/**
 * Runs the creation of an account. The account counts as new from the moment it is there, so nobody sees
 * the home flash up before they are welcomed.
 */
export async function asNewcomer(create: () => Promise<void>): Promise<void> {
  newcomer.set({isBeingMade: true})
  try {
    await create()
    newcomer.set({did: currentAccount.get()?.did, isBeingMade: false})
  } catch (error) {
    newcomer.set({isBeingMade: false})
    throw error
  }
}

/** For whatever welcomes a new account: true until `welcomeNewcomer` was called. */
export const useIsNewcomer = (did?: string) =>
  newcomer.useValue(now => !!did && (now.isBeingMade || now.did === did))

export const welcomeNewcomer = () => newcomer.set({isBeingMade: false})
