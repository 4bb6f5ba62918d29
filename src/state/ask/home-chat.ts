/*
 * Holds in memory the project that the conversation on Home is about, and opens chats through the
 * Ask screen; the openers hand their project over with the request and leave the store alone.
 */
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {openAskScreen, type ProjectAbout} from './intent'

const about = createStore<ProjectAbout | null>(null)

/** What the conversation on Home is about. */
export const setHomeChatAbout = (project: ProjectAbout | null) => about.set(project)
export const getHomeChatAbout = about.get
export const useHomeChatAbout = () => about.useValue()

// Without this the next account would find the project of the one before.
registerAccountReset('home chat about', () => about.set(null))

export const openChatInHome = (id: string, title: string, project: ProjectAbout | null = null) =>
  openAskScreen({kind: 'chat', id, title, about: project})

export const startChatInHome = (project: ProjectAbout | null = null) =>
  openAskScreen({kind: 'new', about: project})
