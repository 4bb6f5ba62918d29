import {queryOptions} from '@tanstack/react-query'
import {
  deletePage,
  getPage,
  getProjectPages,
  type PageContent,
  type ProjectPage,
} from '@/lib/business/api/pages'
import {bareUrl} from '@/lib/business/posts-site'
import {STALE} from '@/state/queries'
import {useCommerceMutation} from '@/state/trade/queries/hooks'
import {RQKEY_PROJECTS} from './keys'

const RQKEY_PAGES = (projectId: string) => ['project-pages', projectId] as const
const RQKEY_PAGE = (pageId: string) => ['project-page', pageId] as const

/** The pages of a business on the web, the home page among them. */
export const pagesQueryOptions = (projectId: string) =>
  queryOptions({
    queryKey: RQKEY_PAGES(projectId),
    queryFn: () => getProjectPages(projectId),
    staleTime: STALE.MINUTES.ONE,
  })

/** One page with what stands on it. */
export const pageQueryOptions = (pageId: string) =>
  queryOptions({queryKey: RQKEY_PAGE(pageId), queryFn: () => getPage(pageId)})

interface Which {
  projectId: string
  pageId: string
}

/** Something that is done to a page. What shows pages, and the addresses of projects, follows. */
export const usePageMutation = <Input = void>(
  {projectId, pageId}: Which,
  change: (id: string, input: Input) => Promise<unknown>,
) =>
  useCommerceMutation(
    (input: Input) => change(pageId, input),
    [RQKEY_PAGES(projectId), RQKEY_PAGE(pageId), RQKEY_PROJECTS],
  )

/** The page itself is not asked for again. */
export const useDeletePageMutation = ({projectId, pageId}: Which) =>
  useCommerceMutation(() => deletePage(pageId), [RQKEY_PAGES(projectId), RQKEY_PROJECTS])

/** There is nothing on it that could be published. */
export const pageIsEmpty = ({sections}: Pick<PageContent, 'sections'>) => sections.length === 0

export const homePageOf = (pages: readonly ProjectPage[]) => pages.find(({slug}) => !slug)

/** An address as people read it. */
export const pageAddress = (url: string) => bareUrl(url).replace(/\/+$/, '')
