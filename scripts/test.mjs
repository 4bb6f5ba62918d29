/**
 * `npm test`: everything that must hold before a change lands. `npm test -- types unit` runs only
 * the steps named.
 */
import {mkdtempSync, readFileSync, rmSync} from 'node:fs'
import {tmpdir} from 'node:os'
import {join} from 'node:path'
import {installChromium} from './chromium.mjs'
import {buildWeb, install, run} from './run.mjs'

const scratch = mkdtempSync(join(tmpdir(), 'mirvak-test-'))
const counts = {passed: 0, failed: 0}

async function vitest(name, projects) {
  const report = join(scratch, `${name}.json`)
  const args = ['run', '--reporter=dot', '--reporter=json', `--outputFile.json=${report}`]
  const result = await run(
    'vitest',
    [...args, ...projects.flatMap(project => ['--project', project])],
    {keep: true},
  )
  try {
    const {numPassedTests, numFailedTests} = JSON.parse(readFileSync(report, 'utf8'))
    counts.passed += numPassedTests
    counts.failed += numFailedTests
  } catch {
    // A run that ended before its report shows in its exit code.
  }
  return result
}

const bundle = edition =>
  run('expo', ['export', '--platform', 'android', '--output-dir', join(scratch, edition)], {
    keep: true,
    env: {CI: '1', APP_EDITION: edition},
  })

/** Each step answers with its exit code and its output; the steps of one row run side by side. */
const rows = [
  {
    types: () => run('tsc', ['--noEmit', '-p', '.'], {keep: true}),
    lint: () => run('biome', ['ci', '--colors=off', '.'], {keep: true}),
    texts: () => run('node', ['scripts/texts.mjs', '--check'], {keep: true}),
  },
  {unit: () => vitest('unit', ['rules', 'views'])},
  {
    browser: async () => {
      await buildWeb()
      return {code: 0, output: ''}
    },
  },
  {flows: () => vitest('flows', ['flows'])},
  {android: () => bundle('main')},
  {games: () => bundle('games')},
  {
    native: () =>
      run('expo', ['prebuild', '--platform', 'android', '--no-install', '--clean'], {
        keep: true,
        env: {CI: '1'},
      }),
  },
]

await install()
const wanted = process.argv.slice(2)
const chosen = name => !wanted.length || wanted.includes(name)
if (chosen('flows')) await installChromium()

const failed = []
for (const row of rows) {
  await Promise.all(
    Object.entries(row)
      .filter(([name]) => chosen(name))
      .map(async ([name, step]) => {
        const began = Date.now()
        const {code, output} = await step()
        const seconds = ((Date.now() - began) / 1000).toFixed(0)
        console.log(`${code === 0 ? 'ok    ' : 'FAILED'} ${name} (${seconds} s)`)
        if (code === 0) return
        failed.push(name)
        console.log(
          output.length > 20000 ? `${output.slice(0, 4000)}\n…\n${output.slice(-16000)}` : output,
        )
      }),
  )
}
rmSync(scratch, {recursive: true, force: true})
if (failed.length) console.log(`\nFailed: ${failed.join(', ')}`)
console.log(`\n${counts.passed} passed, ${Math.max(counts.failed, failed.length)} failed`)
process.exit(failed.length ? 1 : 0)
