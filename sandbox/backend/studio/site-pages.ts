import {type Context, Hono} from 'hono'
import type {Section} from '@/lib/web-store/kinds'
import {jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import {BackendError} from '../../http/errors'
import {OWN_DOMAIN} from '../../world/identities'
import type {World} from '../../world/world'
import {missing} from '../commerce/requests'
import {type Page, type Project, studioOf} from './studio'

const refusedAs = (code: string, message: string) => new BackendError(400, message, code)

const view = ({site}: Project, {id, slug, title, published}: Page) => ({
  id,
  slug,
  title,
  published,
  url: `https://${site}.${OWN_DOMAIN}${slug && `/${slug}`}`,
})

export const pagesOf = (project: Project) => project.pages.map(page => view(project, page))

/** A home page that nobody has built yet shows the business itself. */
function sectionsOf({title, description, thumbnailUrl}: Project, {slug, sections}: Page) {
  const settings = {heading: title, subheading: description, image: thumbnailUrl}
  const about: Section = {type: 'editorial_hero', settings, blocks: [], hidden: false}
  return sections ?? (slug ? [] : [about])
}

export const homeSections = (project: Project) => sectionsOf(project, project.pages[0])

/** What a visitor reads of a section. */
const shown = ({type, settings: {heading, text, subheading, image}}: Section) => ({
  kind: type,
  title: heading,
  text: text ?? subheading,
  image,
})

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
    const sections = () => sectionsOf(project, page).filter(({hidden}) => !hidden)
    const answer = () => ok(c, {...view(project, page), sections: sections().map(shown)})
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
