/*
 * Serves the web pages of stores, and the font files they use, as a Hono app. A page request goes
 * from the handle to an account, its store and a theme, either the live one or a draft that a
 * preview token opens; visitOf then gathers what the page needs and storePage draws it. A step
 * that finds nothing ends in a 404 page, except that a store with no live theme gets a notice that
 * it opens soon.
 */
import {readFile} from 'node:fs/promises'
import {type Context, Hono} from 'hono'
import {inLanguageOf} from '../http/backend'
import type {World} from '../world/world'
import {plainPage, storePage} from './page/document'
import {FONT_FILES} from './page/fonts'
import {type Language, visitOf} from './page/visit'
import {themesOf} from './theme-shelf'

/** Sellers put code of their own into these pages. It runs without any rights, also in a tab of its own. */
const HARMLESS = {
  'content-security-policy': 'sandbox allow-scripts allow-popups',
  'cache-control': 'no-store',
  'referrer-policy': 'no-referrer',
}

/** The tests' bundler would look for the files of an address that is put together in place. */
const fontAt = (name: string) => {
  const path = `page/fonts/${name}.woff2`
  return new URL(path, import.meta.url)
}

/**
 * The three entries stand for English, French and Arabic; given the codes themselves, inLanguageOf
 * returns a code, which the cast relies on.
 */
const languageOf = (c: Context) => inLanguageOf(c, ['en', 'fr', 'ar']) as Language

/** The web pages of stores, as their visitors see them. */
export function shopPages(world: World) {
  const themes = themesOf(world)
  const app = new Hono()
  const missing = (c: Context) =>
    c.html(
      plainPage(
        languageOf(c),
        inLanguageOf(c, ['No such page', 'Page introuvable', 'الصفحة غير موجودة']),
      ),
      404,
      HARMLESS,
    )

  // This route has to come before the next one, whose pattern also matches /fonts/ and would take
  // fonts for a shop's handle.
  app.get('/fonts/:file', async c => {
    const name = c.req.param('file').replace(/\.woff2$/, '')
    // The name must be in the set before a path is built from it, so a request cannot pick any
    // other file.
    if (!FONT_FILES.has(name)) return c.notFound()
    const bytes = await readFile(fontAt(name))
    return new Response(bytes, {
      headers: {'content-type': 'font/woff2', 'cache-control': 'public, max-age=86400'},
    })
  })

  app.get('/:handle/:page?', async c => {
    const {handle, page = 'home'} = c.req.param()
    const account = world.accounts.all().find(one => one.handle === handle.toLowerCase())
    // An account with a status set is answered like one that does not exist.
    const store = account && !account.status && world.market.storeOf(account.did)
    if (!store) return missing(c)
    const token = c.req.query('preview_token')
    // The token is looked up for this account, so one shop's token opens nothing in another. A
    // token that fits no theme gives a 404, not the live page.
    const theme = token ? themes.byToken(account.did, token) : themes.live(account.did)
    if (!theme && token) return missing(c)
    if (!theme) {
      const soon = inLanguageOf(c, ['Opens soon', 'Ouvre bientôt', 'يفتح قريبًا'])
      return c.html(
        plainPage(languageOf(c), store.storeName ?? handle, soon, store.logoUrl),
        200,
        HARMLESS,
      )
    }
    const place = `/shop-pages/${encodeURIComponent(account.handle)}`
    const visit = visitOf({world, store, theme, place, token, language: languageOf(c)})
    const drawn = await storePage(visit, page, c.req.query('id') ?? '')
    if (!drawn) return missing(c)
    // A view counts once the page is drawn and without a token, so previews and 404s stay out of
    // the statistics.
    if (!token)
      world.market.events.push({sellerDid: account.did, name: 'page_view', at: Date.now()})
    return c.html(drawn, 200, HARMLESS)
  })
  return app
}
