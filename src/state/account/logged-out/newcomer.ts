import {text} from '@/atproto/lexicon/read'
import {createStore} from '@/base/store'
import {currentAccount} from '@/state/session/current-account'
import {device} from '@/storage'

const PATH = ['newcomer']

/**
 * The account that was made on this phone and has not been shown around yet. The phone keeps it: whoever
 * closes the app halfway, or while they wait to be let in, is welcomed at the next start.
 */
const newcomer = createStore<{did?: string; isBeingMade: boolean}>({
  did: device.get(PATH, text),
  isBeingMade: false,
})

function remember(did?: string) {
  device.set(PATH, did)
  newcomer.set({did, isBeingMade: false})
}

/**
 * Runs the creation of an account. The account counts as new from the moment it is there, so nobody sees
 * the home flash up before they are welcomed.
 */
export async function asNewcomer(create: () => Promise<void>): Promise<void> {
  const setIsBeingMade = (isBeingMade: boolean) => newcomer.set(now => ({...now, isBeingMade}))
  setIsBeingMade(true)
  try {
    await create()
    remember(currentAccount.get()?.did)
  } catch (error) {
    setIsBeingMade(false)
    throw error
  }
}

/** For whatever welcomes a new account: true until `welcomeNewcomer` was called. */
export const useIsNewcomer = (did?: string) =>
  newcomer.useValue(now => !!did && (now.isBeingMade || now.did === did))

export const welcomeNewcomer = () => remember()
