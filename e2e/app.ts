import type {Page} from 'playwright-core'
import {listen} from '../sandbox/http/listener'
import {appPage} from '../sandbox/page/app'
import {webFolder} from '../scripts/run.mjs'

/** Where the built app lies, or the address of a running development server. */
const given = process.env.APP_PAGE ?? webFolder
export const isServed = given.startsWith('http')
/** For a flow whose app and services must share an address. */
export const appFolder = isServed ? undefined : given

/** One address for all sandboxes: a page that had the app before needn't read its script again. */
async function serve(folder: string) {
  const {server, port} = await listen(appPage(folder), 0)
  server.unref()
  return `http://localhost:${port}/app`
}

let address: Promise<string> | undefined

/** Where the app shows a path, as a link would open it. A whole address stays as it is. */
export async function addressOf(path = '') {
  if (path.startsWith('http')) return path
  address ??= isServed ? Promise.resolve(given) : serve(given)
  return (await address) + path
}

/** The app begins anew in its page, which keeps what it had stored. */
export const reopen = async (page: Page, path?: string, how?: Parameters<Page['goto']>[1]) =>
  page.goto(await addressOf(path), how)
