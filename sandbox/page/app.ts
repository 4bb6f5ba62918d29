import {readFile} from 'node:fs/promises'
import {extname, join} from 'node:path'
import type {HttpBindings} from '@hono/node-server'
import {type Context, Hono} from 'hono'
import {AppFiles} from './files'
import {framePage} from './frame'

const SERVICES = /^\/(api|xrpc|_sandbox)\//
const MISSING = '<p>The app is not built yet. <code>npm start</code> builds and opens it.</p>'

/**
 * The built app: at "/" in the frame of a phone, everywhere else as it is. A page gets the settings
 * of a sandbox, where they are given, so one build serves any port.
 */
export function appPage(folder: string, settings?: Record<string, string>) {
  const files = new AppFiles(folder)
  const app = new Hono<{Bindings: HttpBindings}>()

  app.get('/', c => c.html(framePage))
  app.get('*', async c => {
    const path = decodeURIComponent(c.req.path)
    if (SERVICES.test(path)) return c.notFound()
    const file = await files.answer(path, isHere(c) ? '' : (c.req.header('accept-encoding') ?? ''))
    if (file) return file
    return extname(path) && !acceptsPage(c) ? c.notFound() : c.html(await page(folder, settings))
  })
  return app
}

/** On the same machine, packing takes longer than it spares. */
const isHere = (c: Context) => /^(localhost|127\.\d+\.\d+\.\d+)$/.test(new URL(c.req.url).hostname)

const acceptsPage = (c: Context) => (c.req.header('accept') ?? '').includes('text/html')

async function page(folder: string, settings?: Record<string, string>) {
  const html = await readFile(join(folder, 'index.html'), 'utf8').catch(() => MISSING)
  if (!settings) return html
  // "<" would let a setting end the script.
  const values = JSON.stringify(settings).replaceAll('<', '\\u003c')
  const script = `<script>globalThis.__MIRVAK_SETTINGS__=${values}</script>`
  const at = html.indexOf('<script')
  return at < 0 ? script + html : html.slice(0, at) + script + html.slice(at)
}
