import {type Context, Hono} from 'hono'
import {jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import {BackendError} from '../../http/errors'
import {OWN_DOMAIN} from '../../world/identities'
import type {World} from '../../world/world'
import {missing} from '../commerce/requests'
import {type Page, type Project, studioOf} from './studio'

const refusedAs = (code: string, message: string) => new BackendError(400, message, code)

const view = ({site}: Project, {id, slug, title, published}: Page) => ({
  ...{id, slug, title, published},
  url: `https://${site}.${OWN_DOMAIN}${slug && `/${slug}`}`,
})

export const pagesOf = (project: Project) => project.pages.map(page => view(project, page))

/** The home page begins with the business itself. */
function sectionsOf({title, description, thumbnailUrl}: Project, {slug, sections}: Page) {
  const about = {kind: 'hero', title, text: description, image: thumbnailUrl}
  return slug ? sections : [about, ...sections]
}

/** One page of a project's web site, for those who run it. */
export function sitePages(world: World) {
  const studio = studioOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  const named = (c: Context<Signed>, right: 'read' | 'change') => {
    const id = c.req.param('id')
    const project = [...studio.projects.values()].find(({pages}) =>
      pages.some(one => one.id === id),
    )
    if (!project) throw missing('Page')
    studio.project(c.get('did'), project.id, right)
    const page = project.pages.find(one => one.id === id)!
    const answer = () => ok(c, {...view(project, page), sections: sectionsOf(project, page)})
    const changed = () => {
      project.updatedAt = new Date().toISOString()
      return answer()
    }
    return {project, page, answer, changed}
  }

  app.get('/:id', c => named(c, 'read').answer())
  app.patch('/:id', async c => {
    const {page, changed} = named(c, 'change')
    const title = (await jsonBody(c)).text('title').trim()
    if (!title) throw refusedAs('TITLE_INVALID', 'A page needs a title')
    page.title = title
    return changed()
  })
  app.delete('/:id', c => {
    const {project, page} = named(c, 'change')
    if (!page.slug) throw refusedAs('CANNOT_DELETE_HOME', 'A site keeps its home page')
    project.pages = project.pages.filter(one => one !== page)
    return ok(c)
  })
  app.post('/:id/publish', c => {
    const {page, changed} = named(c, 'change')
    page.published = true
    return changed()
  })
  app.post('/:id/unpublish', c => {
    const {page, changed} = named(c, 'change')
    if (!page.slug) throw refusedAs('CANNOT_UNPUBLISH_HOME', 'The home page stays online')
    page.published = false
    return changed()
  })
  return app
}
