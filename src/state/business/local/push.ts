import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {createProject} from '@/lib/business/api/projects'
import {logger} from '@/logger'
import {currentAccount} from '@/state/session/current-account'
import {type LocalProject, localProjectsOf, setLocalProjects} from './local'

/** Those that were refused, or did not get through. They wait for the next start. */
const failed = new Set<string>()

/** Those that are on their way, and under which id the backend keeps those that have arrived. */
const moves = createStore<{[localId: string]: 'under way' | {id: string}}>({})

registerAccountReset('local projects', () => {
  failed.clear()
  moves.set({})
})

export const useProjectMove = (localId: string) => moves.useValue(now => now[localId])

const isNow = (did: string) => currentAccount.get()?.did === did

async function push(did: string, {id, title, goal}: LocalProject): Promise<boolean> {
  moves.set(now => ({...now, [id]: 'under way'}))
  try {
    const made = await createProject({title, description: goal, requestKey: id})
    setLocalProjects(did, list => list.filter(project => project.id !== id))
    if (isNow(did)) moves.set(now => ({...now, [id]: {id: made.id}}))
    return true
  } catch (error) {
    // Whoever comes back finds it as it was, and it goes out again.
    if (!isNow(did)) return false
    failed.add(id)
    moves.set(({[id]: _gone, ...others}) => others)
    if (error instanceof MirvakApiError && error.status !== 0) {
      const {message: safeMessage, status} = error
      logger.warn('Could not carry a local project up to the server', {safeMessage, status})
    }
    return false
  }
}

/** Makes the account's local projects on the backend, one after the other. `onCarried`: some arrived. */
export async function pushLocalProjects(did: string, onCarried: () => void) {
  const waiting = localProjectsOf(did).filter(({id}) => !failed.has(id) && !moves.get()[id])
  let carried = 0
  for (const project of waiting) {
    // It can have been forgotten, or taken up by another pass, while the one before was on its way.
    const isThere = localProjectsOf(did).some(({id}) => id === project.id)
    if (!isNow(did)) break
    if (isThere && !failed.has(project.id) && !moves.get()[project.id]) {
      if (await push(did, project)) carried++
    }
  }
  if (carried && isNow(did)) onCarried()
}
