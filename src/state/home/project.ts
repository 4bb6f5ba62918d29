import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

interface HomeProject {
  id: string
  title: string
}

const project = createStore<HomeProject | null>(null)

/** The business area says which project is loaded and under way; null when there is none. */
export const setHomeProject = (next: HomeProject | null) => project.set(next)
export const useHomeProject = () => project.useValue()

registerAccountReset('home project', () => project.set(null))
