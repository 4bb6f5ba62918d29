import {currentAccount} from '@/state/session/current-account'
import {account} from '@/storage'

interface LedTalk {
  /** Of its stream. */
  id: string
  /** Whether the microphone was off. */
  isSilent: boolean
}

const path = () => [currentAccount.get()?.did ?? 'pwi', 'ledTalk']

/** The talk that was led on this phone last. The account's other phones have none of it. */
export const ledTalk = () => account.get<LedTalk>(path())

export const rememberLed = (talk: LedTalk) => account.set(path(), talk)
