/*
 * Opens the screens of the app's route list one by one in a chosen language, theme, size and text
 * scale, and takes a picture of each. In the page it looks for controls without a name and for
 * things that stick out sideways or are cut. Findings and logged problems go to the console and,
 * at the end, to found.json. One page serves the whole run and returns to the list after each
 * screen.
 */
import {mkdirSync, writeFileSync} from 'node:fs'
import {openPhone, openSandbox, closeBrowser, settle} from './phone'
/**
 * The first two entries are node and the script. The folder has no default and must be given; only
 * is a regular expression on the names of the screens.
 */
const [,, out, language = 'en', theme = 'light', size = '360x640', factor = '1', only = ''] = process.argv
mkdirSync(out, {recursive: true})
const [width, height] = size.split('x').map(Number)
const sandbox = await openSandbox()
sandbox.settings.IS_INTERNAL = 'true'
const phone = await openPhone(sandbox, {as: process.env.AS ?? 'amina', theme: theme as never, language: language as never, width, height, path: '/settings', reducedMotion: true})
const {page} = phone
// Functions given to evaluate travel as text. If the loader wrapped them in __name, the page would
// lack that helper, so it gets one that hands back its argument. Init scripts run as a page loads,
// hence the reload.
await page.addInitScript('globalThis.__name = f => f')
await page.reload()
const bigger = async () => {
  const k = Number(factor)
  if (k === 1) return
  await page.addInitScript(grow, k)
  await page.reload()
}
/**
 * Runs inside the page before its own scripts, so it can use nothing from outside but k. With k =
 * 1.5, font-size: 16px becomes font-size:24px; only rules added through insertRule are scaled.
 */
function grow(k: number) {
  const grown = (css: string) =>
    css.replace(/(font-size|line-height):\s*([\d.]+)px/g, (_, name, px) => `${name}:${Number(px) * k}px`)
  const insert = CSSStyleSheet.prototype.insertRule
  CSSStyleSheet.prototype.insertRule = function (rule, index) {
    return insert.call(this, grown(rule), index)
  }
}
await bigger()
/**
 * Uses start, which is set on the next line; that works because the first call comes after it.
 */
const toList = async () => { await page.goto(start); await page.getByText('Every screen').tap(); await page.getByTestId('routeList').waitFor() }
const start = page.url()
await toList()
let names = await page.evaluate(() => [...document.querySelectorAll('[data-testid^="open-"]')].map(e => e.getAttribute('data-testid')!.slice(5)))
if (only) names = names.filter(n => new RegExp(only).test(n))
const found: object[] = []
for (const name of names) {
  // Problems pile up over the whole run; this mark cuts out those of the current screen.
  const before = phone.problems.length
  try {
    if (!(await page.getByTestId('routeList').isVisible())) await toList()
    // Sent straight to the element, so a row that is scrolled out of view opens as well.
    await page.getByTestId(`open-${name}`).dispatchEvent('click')
    await page.waitForTimeout(250)
    await settle(page, 4000)
    const faults = await page.evaluate(() => {
      const W = innerWidth, res: string[] = []
      // Whether an element is really on the glass: its middle, pushed back inside the edges, has
      // to hit the element, something in it or something around it. What lies under a sheet is
      // thereby left out.
      const seen = (e: Element) => { const r = e.getBoundingClientRect(); if (r.width < 2 || r.height < 2 || r.bottom < 0 || r.top > innerHeight) return false
        const x = Math.min(Math.max(r.left + r.width / 2, 1), W - 1), y = Math.min(Math.max(r.top + r.height / 2, 1), innerHeight - 1)
        const hit = document.elementFromPoint(x, y); return !!hit && (e.contains(hit) || hit.contains(e)) }
      // Climbs to the nearest parent that clips or scrolls and has wider content. A scrolling one
      // excuses what sticks out; a hidden one only if it is narrower than the glass. With W = 360,
      // a hidden parent of 200 excuses, one of 360 doesn't.
      const sidewaysOk = (e: Element) => { for (let p = e.parentElement; p; p = p.parentElement) { const s = getComputedStyle(p); if (/(auto|scroll|hidden|clip)/.test(s.overflowX) && p.scrollWidth > p.clientWidth + 1 && s.overflowX !== 'visible') return /(auto|scroll)/.test(s.overflowX) || p.clientWidth < W - 2 ? true : false; if (getComputedStyle(p).transform !== 'none' && p.clientWidth >= W) {} } return false }
      const label = (e: Element) => (e.getAttribute('data-testid') ?? '') + ' "' + (e.textContent ?? '').trim().slice(0, 40) + '"'
      for (const e of document.querySelectorAll('button,[role=button],[role=link],a[href],input,textarea,[role=switch],[role=checkbox],[role=radio],[role=tab],[role=slider]')) {
        if (!seen(e) || e.closest('[aria-hidden=true]')) continue
        const r = e.getBoundingClientRect()
        const ids = e.getAttribute('aria-labelledby')
        const name = e.getAttribute('aria-label') || (ids && document.getElementById(ids)?.textContent) || (e as HTMLInputElement).labels?.[0]?.textContent || e.textContent?.trim() || [...e.querySelectorAll('[aria-label],img[alt]')].map(x => x.getAttribute('aria-label') || x.getAttribute('alt')).join('') || (e.tagName === 'INPUT' && (e as HTMLInputElement).type === 'file' ? 'x' : '')
        if (!name) res.push('no name: ' + label(e) + ' ' + e.tagName + ' ' + (e.getAttribute('role') ?? '') + ' in ' + label(e.parentElement!.closest('[data-testid]') ?? document.body).slice(0, 60))
        if ((r.left < -2 || r.right > W + 2) && !sidewaysOk(e)) res.push(`outside ${Math.round(r.left)}..${Math.round(r.right)}: ` + label(e))
      }
      // Words that run out of the glass, or are cut without a sign for it.
      const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT)
      const range = document.createRange()
      while (walker.nextNode()) {
        const t = walker.currentNode, e = t.parentElement!
        if (!t.textContent?.trim() || !seen(e) || e.closest('[aria-hidden=true]')) continue
        range.selectNodeContents(t)
        // The range measures the words themselves, which may reach beyond the box of their
        // element.
        const r = range.getBoundingClientRect()
        if ((r.left < -2 || r.right > W + 2) && !sidewaysOk(e) && getComputedStyle(e).textOverflow !== 'ellipsis') res.push(`text outside ${Math.round(r.left)}..${Math.round(r.right)}: ${t.textContent.trim().slice(0, 50)}`)
        // cut by a parent of fixed height
        for (let p: Element | null = e, i = 0; p && i < 4; p = p.parentElement, i++) {
          const s = getComputedStyle(p)
          if (s.overflowY === 'hidden' && s.webkitLineClamp === 'none' && s.textOverflow !== 'ellipsis') {
            const b = p.getBoundingClientRect()
            // Boxes up to 8 px or from 120 px are passed over. Text 40 px high in a box of 24 with
            // the same top ends 16 px below it, more than the 4 allowed, and is told as cut.
            if (b.height > 8 && (r.bottom > b.bottom + 4 || r.top < b.top - 4) && b.height < 120) res.push(`text cut (${Math.round(r.height)} in ${Math.round(b.height)}): ${t.textContent.trim().slice(0, 50)}`)
            break
          }
        }
      }
      return [...new Set(res)]
    })
    const problems = phone.problems.slice(before)
    await page.screenshot({path: `${out}/${name}.png`})
    if (faults.length || problems.length) { found.push({name, faults, problems}); console.log(name, JSON.stringify(faults), problems.join(' | ').slice(0, 400)) }
    // Up to four steps back; if the list still isn't there, the next round loads it anew.
    for (let i = 0; i < 4 && !(await page.getByTestId('routeList').isVisible()); i++) { await page.evaluate(() => Reflect.get(globalThis, '__preview').back()); await page.waitForTimeout(200) }
  } catch (e) { console.log(name, 'FAILED', String(e).slice(0, 200)); await page.screenshot({path: `${out}/${name}.png`}).catch(() => {}); await toList().catch(() => {}) }
}
writeFileSync(`${out}/found.json`, JSON.stringify(found, null, 1))
await closeBrowser(); await sandbox.close()
