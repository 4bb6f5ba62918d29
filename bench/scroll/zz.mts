import {closeBrowser, openPhone, settle} from '/work/main/e2e/phone'
import {startSandbox} from '/work/main/sandbox/server'
import {ride, weigh} from '/work/main/bench/scroll/scroller'
const sandbox = await startSandbox({port: 0, posts: 2000, app: '/tmp/you-rows/web'})
const {page, problems} = await openPhone(sandbox, {as: 'amina', path: '/home'})
await page.getByRole('tab', {name: 'Following'}).click()
await settle(page)
const d = await page.context().newCDPSession(page); await d.send('Performance.enable')
for (let i = 0; i < Number(process.argv[2] ?? 3); i++) { console.log(await ride(page, d, 30000), await weigh(d)); }
await page.screenshot({path: '/tmp/you-rows/one.png'})
console.log([...new Set(problems)].slice(0, 5))
await closeBrowser(); await sandbox.close()
