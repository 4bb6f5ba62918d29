/*
 * Answers the routes by which a signed-in shop owner makes, copies, edits, publishes and deletes
 * the looks of a web store. Routes that take an id look it up on the shelf with the caller's DID,
 * so a theme of another shop is refused before a request body is read. What comes back from the
 * shelf is the stored object itself, and clients get a reduced view of it or the sections of one
 * page. Publishing can stop and answer with differences instead, when the live shop was saved
 * after the draft was made.
 */
import {type Context, Hono} from 'hono'
import {forbidden, missing} from '../backend/commerce/requests'
import {inLanguageOf, jsonBody, ok, type Signed, signedIn} from '../http/backend'
import {BackendError} from '../http/errors'
import type {World} from '../world/world'
import {draftPages} from './draft-pages'
import {sectionsIn} from './sections-in'
import {isRtlOf, settingsFor, TEMPLATES} from './templates'
import {type StoredTheme, sectionsAt, themesOf} from './theme-shelf'

const PAGE_KEY = /^[a-z0-9_-]{1,40}$/

/**
 * Owner, pages and madeAt are taken out here so that they don't reach the client. Only a draft
 * shows its preview token: for a live theme the spread of false adds nothing.
 */
const view = ({owner: _, pages: __, madeAt: ___, savedAt, previewToken, ...told}: StoredTheme) => ({
  ...told,
  updatedAt: new Date(savedAt).toISOString(),
  ...(!told.isActive && {previewToken}),
})

/** Whoever has a shop can make it a place on the web. */
export function checkShop({market}: World, did: string) {
  if (!market.storeOf(did)) throw forbidden('Open a shop first')
}

/** The looks and pages of web stores. */
export function themes(world: World) {
  const shelf = themesOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  const own = (c: Context<Signed>) => shelf.own(c.get('did'), c.req.param('id') ?? '')

  app.get('/', c => ok(c, {themes: shelf.of(c.get('did')).map(view)}))
  app.get('/templates', c =>
    ok(c, {
      templates: TEMPLATES.map(({id, slug, name}) => ({id, slug, name: inLanguageOf(c, name)})),
    }),
  )

  app.post('/', async c => {
    const owner = c.get('did')
    const body = await jsonBody(c)
    const slug = body.text('template_slug')
    const template = TEMPLATES.find(one => one.slug === slug)
    if (!template) throw missing('Template')
    checkShop(world, owner)
    const {id: templateId, look, kinds} = template
    const name = body.textOr('name', '').trim() || inLanguageOf(c, template.name)
    const pages = draftPages(world, owner, words => inLanguageOf(c, words), kinds)
    const globalSettings = settingsFor(look, isRtlOf(c))
    return ok(c, view(shelf.add({owner, name, templateId, pages, globalSettings})))
  })

  app.post('/:id/duplicate', c => {
    const theme = own(c)
    return ok(c, view(shelf.copy(theme)))
  })

  app.put('/:id', async c => {
    const theme = own(c)
    const globalSettings = (await jsonBody(c)).record('global_settings')
    return ok(c, view(shelf.save(theme, {globalSettings})))
  })

  app.put('/:id/publish', async c => {
    const theme = own(c)
    const {acceptLiveChanges} = await c.req.json().catch(() => ({}))
    // Only a literal true skips the comparison; a body that can't be parsed counts as {} and is
    // compared too. With a live theme saved at 200, a draft made at 100 and different home
    // sections, the answer goes out before publish runs.
    const differences = acceptLiveChanges === true ? undefined : shelf.missedBy(theme)
    if (differences) {
      const message = inLanguageOf(c, [
        'Your shop has changed since this draft was made.',
        'Votre boutique a changé depuis la création de ce brouillon.',
        'تغيّر متجرك بعد إعداد هذه المسودة.',
      ])
      return ok(c, {needs_review: true, message, differences})
    }
    shelf.publish(theme)
    return ok(c, {needs_review: false})
  })

  app.delete('/:id', c => {
    const theme = own(c)
    if (theme.isActive) {
      throw new BackendError(409, 'Your shop shows this look right now', 'THEME_ACTIVE')
    }
    shelf.remove(theme)
    return ok(c)
  })

  const pageOf = (c: Context<Signed>) => {
    const key = c.req.param('key') ?? ''
    if (!PAGE_KEY.test(key)) throw missing('Page')
    return {theme: own(c), key}
  }
  app.get('/:id/pages/:key', c => {
    const {theme, key} = pageOf(c)
    return ok(c, {sections: sectionsAt(theme, key) ?? []})
  })
  app.put('/:id/pages/:key', async c => {
    const {theme, key} = pageOf(c)
    const sections = sectionsIn(await jsonBody(c))
    // Save replaces pages as a whole, so the other pages are spread in to survive. It also moves
    // savedAt on, by which older drafts notice a change to the live theme.
    shelf.save(theme, {pages: {...theme.pages, [key]: sections}})
    return ok(c, {sections})
  })

  return app
}
