import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import type {ProjectAbout} from './intent'

const title = createStore('')
const about = createStore<ProjectAbout | null>(null)

/** The title of the conversation with the assistant that is under way; empty when there is none. */
export const setHomeChatTitle = (text: string) => title.set(text)
export const getHomeChatTitle = title.get
export const useHomeChatTitle = () => title.useValue()

/** For a conversation on Home that belongs to a project; the Ask screen keeps its own. */
export const setHomeChatAbout = (project: ProjectAbout | null) => about.set(project)
export const getHomeChatAbout = about.get
export const useHomeChatAbout = () => about.useValue()

registerAccountReset('home chat title', () => {
  title.set('')
  about.set(null)
})
