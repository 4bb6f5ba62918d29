import {closeBrowser, openPhone, settle} from '/work/main/e2e/phone'
import {startSandbox} from '/work/main/sandbox/server'
import {ride, weigh} from '/work/main/bench/scroll/scroller'
import {writeFileSync} from 'node:fs'
const sandbox = await startSandbox({port: 0, posts: 2000, app: process.env.WEB ?? '/tmp/you-rows/webnm'})
const {page, problems} = await openPhone(sandbox, {as: 'amina', path: '/home'})
await page.getByRole('tab', {name: 'Following'}).click()
await settle(page)
const d = await page.context().newCDPSession(page); await d.send('Performance.enable')
await ride(page, 5000)
await d.send('Profiler.enable'); await d.send('Profiler.setSamplingInterval', {interval: 200}); await d.send('Profiler.start')
console.log(await ride(page, 30000))
const {profile} = await d.send('Profiler.stop')
writeFileSync('/tmp/you-rows/p.cpuprofile', JSON.stringify(profile))
// self & total times
const self = new Map<string, number>(), total = new Map<string, number>()
const nodes = new Map(profile.nodes.map(n => [n.id, n]))
const parent = new Map<number, number>()
for (const n of profile.nodes) for (const c of n.children ?? []) parent.set(c, n.id)
const name = (n: any) => `${n.callFrame.functionName || '(anon)'}:${n.callFrame.lineNumber}`
profile.samples!.forEach((id, i) => {
  const dt = profile.timeDeltas![i] / 1000
  const n = nodes.get(id)!
  self.set(name(n), (self.get(name(n)) ?? 0) + dt)
  const seen = new Set<string>()
  for (let p: number | undefined = id; p; p = parent.get(p)) { const k = name(nodes.get(p)!); if (!seen.has(k)) { seen.add(k); total.set(k, (total.get(k) ?? 0) + dt) } }
})
const top = (m: Map<string, number>, n: number) => [...m].sort((a, b) => b[1] - a[1]).slice(0, n).map(([k, v]) => `${v.toFixed(0).padStart(6)} ${k}`).join('\n')
const mine = /^.*$/
console.log('MINE\n' + [...total].filter(([k]) => mine.test(k.split(':')[0])).sort((a, b) => b[1] - a[1]).slice(0, 200).map(([k, v]) => `${v.toFixed(0).padStart(6)} ${k}`).join('\n'))
console.log('SELF\n' + top(self, 45)); console.log('TOTAL\n' + top(total, 20))
await closeBrowser(); await sandbox.close()
