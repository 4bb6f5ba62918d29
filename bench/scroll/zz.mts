/*
 * Opens the home feed afresh for each entry in a table of style overrides, scrolls it slowly and
 * prints the main thread's time per frame, with script apart from the rest. The row without an
 * override is the one to compare the others with. The sandbox is shared by all rows, while each
 * row has a phone of its own.
 */
import {closeBrowser, openPhone, settle} from '/work/main/e2e/phone'
import {startSandbox} from '/work/main/sandbox/server'
import {ride} from '/work/main/bench/scroll/scroller'
const sandbox = await startSandbox({port: 0, posts: 2000, app: process.env.WEB ?? '/tmp/you-rows/web'})
const tests: Record<string, string> = {
  nothing: '', 'no svg': '[data-testid^=feedItem] svg{display:none}', 'no img': '[data-testid^=feedItem] img{display:none}',
  'no radius': '[data-testid^=feedItem] *{border-radius:0!important}', 'no overflow': '[data-testid^=feedItem] *{overflow:visible!important}',
  'contain': '[data-testid^=feedItem]{contain:content}', 'no header': '[role=tablist]{display:none}',
  'no transition': '*{transition:none!important;will-change:auto!important;-webkit-tap-highlight-color:initial}',
  'z0': '[data-testid^=feedItem] *{z-index:auto!important;position:static!important}',
  'no rows': '[data-testid^=feedItem] *{display:none!important}',
}
for (const [what, css] of Object.entries(tests)) {
  const phone = await openPhone(sandbox, {as: 'amina', path: '/home'}); const {page} = phone
  await page.getByRole('tab', {name: 'Following'}).click()
  await settle(page)
  if (css) await page.addStyleTag({content: css})
  // The metrics have to be enabled before they are asked for.
  const d = await page.context().newCDPSession(page); await d.send('Performance.enable')
  const m = async () => Object.fromEntries((await d.send('Performance.getMetrics')).metrics.map(x => [x.name, x.value]))
  const slow = (px: number) => page.evaluate(px => new Promise<void>(done => { const l = [...document.querySelectorAll('div')].filter(x => x.clientHeight > 400 && x.scrollHeight > 2 * x.clientHeight).sort((a, b) => b.scrollHeight - a.scrollHeight)[0]; let n = 0; const s = {go() { l.scrollTop += px; if (n++ < 240) requestAnimationFrame(s.go); else done() }}; requestAnimationFrame(s.go) }), px)
  // A first scroll goes unmeasured, so that work done only once isn't charged to the override.
  await slow(1)
  // The durations are running totals in seconds, so only the difference between two readings tells
  // what this scroll took.
  const a = await m(); await slow(1); const b = await m(); const ms = (k: string) => Math.round((b[k] - a[k]) * 1000)
  // Script time is part of task time and is taken off: 1200 ms of tasks with 480 ms of script over
  // 240 frames give perFrame 3.00 and script 2.00.
  console.log(what.padEnd(14), {perFrame: ((ms('TaskDuration') - ms('ScriptDuration')) / 240).toFixed(2), script: (ms('ScriptDuration') / 240).toFixed(2)})
  await phone.close()
}
await closeBrowser(); await sandbox.close()
