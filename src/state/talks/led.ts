import {flag, id, need, or, row} from '@/atproto/lexicon/read'
import {currentAccount, GUEST} from '@/state/session/current-account'
import {account} from '@/storage'

interface LedTalk {
  /** Of its stream. */
  id: string
  /** Whether the microphone was off. */
  isSilent: boolean
  /** A live with a screen of its own, and no talk that goes on over the app. */
  isShow?: boolean
  /** Its host has ended it, whether the server heard of that or not. */
  isOver?: boolean
  /** Of the planned live that it is. */
  planId?: string
}

const readLedTalk = row<LedTalk>({
  id: need(id),
  isSilent: or(flag, false),
  isShow: flag,
  isOver: flag,
  planId: id,
})

const pathOf = (did = currentAccount.get()?.did) => [did ?? GUEST, 'ledTalk']

/** The talk or live that was led on this phone last. The account's other phones have none of it. */
export const ledTalk = () => account.get(pathOf(), readLedTalk)

/** Whether it was led on this phone with the microphone off. */
export function wasSilent(id: string | undefined) {
  const led = ledTalk()
  return !!led?.isSilent && led.id === id
}

/** `did` names its host, who may have left the phone by now. */
export const rememberLed = (talk: LedTalk, did?: string) => account.set(pathOf(did), talk)
