/**
 * `npm run bench`: the figures that matter. `npm run bench -- sig feed` runs only the files named, and what follows
 * on them from the first option on is theirs: `npm run bench -- press --rounds 3`.
 */
import {readdirSync} from 'node:fs'
import {join} from 'node:path'
import {installChromium} from './chromium.mjs'
import {buildWeb, install, orEnd, root, run} from './run.mjs'

await install()
const words = process.argv.slice(2)
const option = words.findIndex(word => word.startsWith('--'))
const wanted = option < 0 ? words : words.slice(0, option)
const options = words.slice(wanted.length)
const names = readdirSync(join(root, 'bench'))
  .filter(name => /^[a-z-]+\.ts$/.test(name))
  .map(name => name.replace('.ts', ''))
const chosen = names.filter(name => !wanted.length || wanted.includes(name))
// The phone's own script is measured without a browser.
if (chosen.some(name => name !== 'phone')) {
  await installChromium()
  orEnd(await buildWeb())
}
for (const name of chosen) {
  console.log(`\n== ${name}`)
  const {code} = await run('tsx', [`bench/${name}.ts`, ...options])
  if (code !== 0) process.exitCode = 1
}
