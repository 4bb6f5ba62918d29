import type {ConsoleMessage, Page} from 'playwright-core'
import {type Sandbox, startSandbox} from '../sandbox/server'
import {addressOf, isServed} from './app'
import {endBrowser, leaveTab, openTab} from './browser'

export interface PhoneOptions {
  /** A seeded account, by its short name; nobody is signed in without it. */
  as?: string
  /** Others who are signed in on the same phone. */
  also?: string[]
  /** Who has a shop is still to be asked on Today whether they want notifications. */
  asksForPushes?: boolean
  theme?: 'light' | 'dim' | 'dark'
  /** What it turns to in the evening, where it has no theme of its own. */
  evening?: 'dim' | 'dark'
  language?: 'en' | 'fr' | 'ar'
  /** Where its clock is; by itself that of this machine. */
  timeZone?: string
  width?: number
  height?: number
  /** Where the app opens, as a link would open it. */
  path?: string
  reducedMotion?: boolean
  /** In a page that no other phone had, where a touch could feel what an earlier one has left. */
  isNew?: boolean
}

/** A sandbox of its own, on free ports. */
export const openSandbox = (options: Parameters<typeof startSandbox>[0] = {}) =>
  startSandbox({port: 0, ...options})

const open = new Set<() => Promise<void>>()

export const closePhones = () => Promise.all([...open].map(close => close()))

/** Flows that follow each other in one worker share its browser, which goes with the worker. */
export async function closeBrowser() {
  await closePhones()
  if (!process.env.VITEST) await endBrowser()
}

/** What the app keeps on the phone after an account has signed in. */
async function signedIn(sandbox: Sandbox, names: string[]) {
  const accounts = await Promise.all(names.map(name => accountOf(sandbox, name)))
  return {accounts, currentAccount: accounts[0]}
}

async function accountOf(sandbox: Sandbox, name: string) {
  const {handle, password, host} = sandbox.accounts[name]
  const {MIRVAK_SERVICE, ZUDI_SERVICE} = sandbox.settings
  const service = host === 'own' ? MIRVAK_SERVICE : ZUDI_SERVICE
  const answer = await fetch(`${service}/xrpc/com.atproto.server.createSession`, {
    method: 'POST',
    headers: {'Content-Type': 'application/json'},
    body: JSON.stringify({identifier: handle, password, allowTakendown: true}),
  })
  const session = await answer.json()
  if (!answer.ok) throw new Error(`${name} could not sign in: ${JSON.stringify(session)}`)
  const {did, email, emailConfirmed, emailAuthFactor, active, status, accessJwt, refreshJwt} =
    session
  return {
    service,
    did,
    handle: session.handle,
    email,
    emailConfirmed: !!emailConfirmed,
    emailAuthFactor: !!emailAuthFactor,
    active,
    status,
    accessJwt,
    refreshJwt,
    signupQueued: false,
    isSelfHosted: false,
  }
}

/** A phone of its own: an empty browser profile with the app open at phone size. */
export async function openPhone(sandbox: Sandbox, options: PhoneOptions = {}) {
  const {
    as,
    also = [],
    asksForPushes,
    theme,
    evening = theme === 'dim' ? 'dim' : 'dark',
    language = 'en',
    timeZone,
    width = 390,
    height = 844,
    path = '',
    reducedMotion,
    isNew,
  } = options
  const tab = await openTab(
    {
      viewport: {width, height},
      // Nobody looks at the pictures of a flow: they need not be drawn as fine as a phone's.
      deviceScaleFactor: process.env.VITEST ? 1 : 2,
      hasTouch: true,
      isMobile: true,
      locale: language,
      timezoneId: timeZone,
      colorScheme: theme === 'light' ? 'light' : theme ? 'dark' : 'light',
      reducedMotion: reducedMotion ? 'reduce' : 'no-preference',
    },
    isNew,
  )
  const languagePrefs = {
    appLanguage: language,
    primaryLanguage: language,
    contentLanguages: [],
    postLanguage: language,
    postLanguageHistory: [],
  }
  const record = {
    session: as ? await signedIn(sandbox, [as, ...also]) : {accounts: []},
    languagePrefs,
    colorMode: theme ? (theme === 'light' ? 'light' : 'dark') : 'system',
    darkTheme: evening,
    reminders: {},
  }
  const wereAsked = asksForPushes ? [] : Object.values(sandbox.accounts).map(({did}) => did)
  const {page} = tab
  const settings = await page.context().addInitScript(
    ([settings, text, wereAsked]) => {
      // The app's own pages in it have neither settings nor a storage.
      if (window !== window.top) return
      Object.assign(globalThis, {__MIRVAK_SETTINGS__: settings})
      if (!localStorage.getItem('DERI_RUVARAR')) localStorage.setItem('DERI_RUVARAR', text)
      for (const did of wereAsked) localStorage.setItem(`mirvak_v1_push_pre_prompt/${did}`, 'true')
    },
    [sandbox.settings, JSON.stringify(record), wereAsked] as const,
  )
  // The development server must not reload the page in the middle of a flow.
  if (isServed) await page.routeWebSocket(/\/(hot|message)$/, () => undefined)
  const problems: string[] = []
  const tellError = (error: Error) => problems.push(String(error))
  const tellMessage = (message: ConsoleMessage) => {
    if (message.type() !== 'error') return
    // What could not be loaded is told apart by its address alone.
    const {url} = message.location()
    const isRequest = message.text().startsWith('Failed to load resource')
    problems.push(isRequest ? `${message.text()} ${url}` : message.text())
  }
  page.on('pageerror', tellError).on('console', tellMessage)
  const close = async () => {
    if (!open.delete(close)) return
    page.off('pageerror', tellError).off('console', tellMessage)
    await settings.dispose().catch(() => undefined)
    await leaveTab(tab)
  }
  open.add(close)
  // A development server builds what has changed first.
  await page.goto(await addressOf(path), {timeout: 80000})
  return {page, problems, close}
}

/** Waits until the page has drawn something and adds nothing more, for a picture of it at rest. */
export async function settle(page: Page, most = 10000) {
  await page.waitForLoadState('networkidle', {timeout: most}).catch(() => undefined)
  await page.evaluate(async most => {
    const end = Date.now() + most
    let last = Date.now()
    const observer = new MutationObserver(() => {
      last = Date.now()
    })
    observer.observe(document.body, {childList: true, characterData: true, subtree: true})
    while (
      Date.now() < end &&
      (Date.now() - last < 500 ||
        !document.getElementById('root')?.textContent?.trim() ||
        document.querySelector('[role=progressbar]') ||
        // Those out of sight are not even asked for.
        [...document.images].some(image => {
          const {top, right, bottom, left} = image.getBoundingClientRect()
          const isInSight = bottom > 0 && right > 0 && top < innerHeight && left < innerWidth
          return isInSight && !image.complete
        }))
    )
      await new Promise(done => setTimeout(done, 50))
    observer.disconnect()
  }, most)
}
