import {flag, list, or, record, text} from '@/atproto/lexicon/read'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {readRows} from '@/lib/api/mirvak/rows'
import {apiCall, idInPath} from '@/lib/trade/api/request'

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

const FIELDS = {
  id: text,
  slug: or(text, ''),
  url: or(text, ''),
  title: or(text, ''),
  published: or(flag, false),
}
const readPage = record<ProjectPage>(FIELDS) as (value: unknown) => ProjectPage
const readContent = record<PageContent>(
  {...FIELDS, sections: or(list(record<PageSection>({title: text, text, image: text})), [])},
  ['id'],
) as (value: unknown) => PageContent | undefined

export async function getProjectPages(projectId: string): Promise<{pages: ProjectPage[]}> {
  const path = `/api/v1/studio/projects/${idInPath(projectId)}/pages`
  const data = await apiCall<{pages?: unknown} | null>('GET', path)
  return {pages: readRows<ProjectPage>(data?.pages ?? [], ['id']).map(readPage)}
}

const place = (id: string) => `/api/v1/pages/${idInPath(id)}`

export async function getPage(id: string): Promise<PageContent> {
  const page = readContent(await apiCall('GET', place(id)))
  if (!page) throw new MirvakApiError('Not a page', 0, 'NETWORK_ERROR')
  return page
}

export const renamePage = (id: string, title: string) => apiCall('PATCH', place(id), {title})
export const publishPage = (id: string) => apiCall('POST', `${place(id)}/publish`)
export const unpublishPage = (id: string) => apiCall('POST', `${place(id)}/unpublish`)
export const deletePage = (id: string) => apiCall('DELETE', place(id))
