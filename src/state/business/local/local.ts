import {date, id, list, need, or, row, text} from '@/atproto/lexicon/read'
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

const readLocalProject = row<LocalProject>({
  id: need(id),
  title: or(text, ''),
  goal: or(text, ''),
  updatedAt: need(date),
})

const place = (did: string) => [did, 'localProjects']
const NONE: LocalProject[] = []

const readLocalProjects = list(readLocalProject)

export const localProjectsOf = (did: string) => account.get(place(did), readLocalProjects) ?? NONE

/** Makes the account's list anew from what it is at that moment. */
export function setLocalProjects(did: string, next: (now: LocalProject[]) => LocalProject[]) {
  const projects = next(localProjectsOf(did))
  account.set(place(did), projects.length ? projects : undefined)
}

/** Those of the current account, the newest first. */
export function useLocalProjects(): LocalProject[] {
  const did = useSession().currentAccount?.did
  const [kept = NONE] = useStorage(account, place(did ?? ''), readLocalProjects)
  return did ? kept : NONE
}

/** The backend knows by it, too, which project it has made already. `madeAt` is in milliseconds. */
export const localIdOf = (madeAt: number) => `local-${madeAt.toString(36)}`

export function forgetLocalProject(id: string) {
  const did = currentAccount.get()?.did
  if (did) setLocalProjects(did, list => list.filter(project => project.id !== id))
}
