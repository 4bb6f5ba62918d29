/**
 * `npm run explore`: presses whatever the phone's own app has, screen by screen, and tells what a phone would have
 * ended at. `npm run explore -- --minutes 60` goes on for an hour; the other options stand at the top of
 * `standin/explore.ts`.
 */
import {mkdtempSync, rmSync} from 'node:fs'
import {tmpdir} from 'node:os'
import {join} from 'node:path'
import {buildPhone, install, orEnd, run} from './run.mjs'

await install()
const words = process.argv.slice(2)
const folder = mkdtempSync(join(tmpdir(), 'mirvak-phone-'))
const isBuilt = words.includes('--bundle')
if (!isBuilt) {
  console.log('Building the app for phones …')
  orEnd(await buildPhone(folder))
}
const {code} = await run('tsx', [
  'standin/explore.ts',
  ...(isBuilt ? [] : ['--bundle', folder]),
  ...words,
])
rmSync(folder, {recursive: true, force: true})
process.exit(code)
