/** `npm run bench`: the figures that matter. `npm run bench -- sig feed` runs only the files named. */
import {readdirSync} from 'node:fs'
import {join} from 'node:path'
import {installChromium} from './chromium.mjs'
import {buildWeb, install, orEnd, root, run} from './run.mjs'

await install()
await installChromium()
orEnd(await buildWeb())
const wanted = process.argv.slice(2)
const names = readdirSync(join(root, 'bench'))
  .filter(name => /^[a-z-]+\.ts$/.test(name))
  .map(name => name.replace('.ts', ''))
for (const name of names.filter(name => !wanted.length || wanted.includes(name))) {
  console.log(`\n== ${name}`)
  const {code} = await run('tsx', [`bench/${name}.ts`])
  if (code !== 0) process.exitCode = 1
}
