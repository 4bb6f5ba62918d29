import {useEffect} from 'react'
import {registerAccountReset} from '@/base/account-scope'
import {isSame} from '@/base/same'
import {createStore} from '@/base/store'
import type {Chat} from '@/lib/messages/merge'
import {nameKey, sharedNames} from '@/lib/messages/namesakes'
import {displayHandle} from '@/lib/strings/handles'
import {useSession} from '@/state/session'

const NONE: readonly string[] = []
/** The names that several people have with whom the user writes. */
const shared = createStore(NONE)

/** Remembers whom a list of chats can't tell apart by name. */
export function useNamesakes(chats: readonly Chat[]) {
  const did = useSession().currentAccount?.did
  useEffect(() => {
    const names = sharedNames(chats, did)
    shared.set(before => (isSame(before, names) ? before : names))
  }, [chats, did])
}

/** The handle of somebody in a chat, where their name doesn't tell who they are. */
export function useTellingHandle(person?: Parameters<typeof nameKey>[0]): string | undefined {
  const isShared = shared.useValue(
    names => names.length > 0 && !!person && names.includes(nameKey(person)),
  )
  return isShared ? displayHandle(person!.handle) : undefined
}

registerAccountReset('names of several chats', () => shared.set(NONE))
