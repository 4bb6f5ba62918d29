import {useSession} from '@/state/session'
import {currentAccount} from '@/state/session/current-account'
import {account, useStorage} from '@/storage'

/** A project that was noted while the backend could not be reached. */
export interface LocalProject {
  id: string
  title: string
  /** What its owner wants to achieve with it. */
  goal: string
  updatedAt: string
}

const place = (did: string) => [did, 'localProjects']
const NONE: LocalProject[] = []

const readable = (kept: LocalProject[] | undefined) => (Array.isArray(kept) ? kept : NONE)

export const localProjectsOf = (did: string) => readable(account.get(place(did)))

/** Makes the account's list anew from what it is at that moment. */
export function setLocalProjects(did: string, next: (now: LocalProject[]) => LocalProject[]) {
  const list = next(localProjectsOf(did))
  account.set(place(did), list.length ? list : undefined)
}

/** Those of the current account, the newest first. */
export function useLocalProjects(): LocalProject[] {
  const did = useSession().currentAccount?.did
  const [kept] = useStorage<LocalProject[]>(account, place(did ?? ''))
  return did ? readable(kept) : NONE
}

/** The backend knows by it, too, which project it has made already. */
export const newLocalId = () => `local-${Date.now().toString(36)}`

export function forgetLocalProject(id: string) {
  const did = currentAccount.get()?.did
  if (did) setLocalProjects(did, list => list.filter(project => project.id !== id))
}
