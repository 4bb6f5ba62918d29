import {flag, having, id, list, need, or, orNone, row, text} from '@/atproto/lexicon/read'
import {promised} from '@/lib/api/mirvak/client'
import {apiCall, idInPath} from '@/lib/api/mirvak/request'

/** A page of a business on the web. */
export interface ProjectPage {
  id: string
  /** The home page has none. */
  slug: string
  url: string
  title: string
  published: boolean
}

/** A piece of a page: a heading, some words, a picture. */
export interface PageSection {
  title?: string
  text?: string
  image?: string
}

export interface PageContent extends ProjectPage {
  sections: PageSection[]
}

const readProjectPage = row<ProjectPage>({
  id: need(id),
  slug: or(text, ''),
  url: or(text, ''),
  title: or(text, ''),
  published: or(flag, false),
})
const readPageContent = row<PageContent>({
  ...readProjectPage.fields,
  sections: or(list(row({title: text, text, image: text})), []),
})

export async function getProjectPages(projectId: string): Promise<{pages: ProjectPage[]}> {
  const path = `/api/v1/studio/projects/${idInPath(projectId)}/pages`
  const readPages = having({pages: or(list(readProjectPage), [])})
  return (await apiCall('GET', path).then(promised(orNone(readPages)))) ?? {pages: []}
}

const place = (id: string) => `/api/v1/pages/${idInPath(id)}`

export const getPage = (id: string): Promise<PageContent> =>
  apiCall('GET', place(id)).then(promised(readPageContent))

export const renamePage = (id: string, title: string) => apiCall('PATCH', place(id), {title})
export const publishPage = (id: string) => apiCall('POST', `${place(id)}/publish`)
export const unpublishPage = (id: string) => apiCall('POST', `${place(id)}/unpublish`)
export const deletePage = (id: string) => apiCall('DELETE', place(id))
