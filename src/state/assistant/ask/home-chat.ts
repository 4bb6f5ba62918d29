import {openAskScreen, type ProjectAbout} from './intent'

export const openChatInHome = (id: string, title: string, project: ProjectAbout | null = null) =>
  openAskScreen({kind: 'chat', id, title, about: project})

export const startChatInHome = (project: ProjectAbout | null = null) =>
  openAskScreen({kind: 'new', about: project})
