/**
 * `npm test`: everything that must hold before a change lands. `npm test -- types unit` runs only
 * the steps named, and `npm test -- near` what answers soon: types, lint, new texts and the unit tests that the
 * change reaches, which is what isn't committed yet, or with `near REVISION` all since then.
 */
import {existsSync, mkdtempSync, readdirSync, readFileSync, rmSync} from 'node:fs'
import {tmpdir} from 'node:os'
import {join, relative} from 'node:path'
import {stripVTControlCharacters} from 'node:util'
import {installChromium} from './chromium.mjs'
import {near} from './near.mjs'
import {buildPhone, buildWeb, install, makeNativeProject, root, run, wholeFolder} from './run.mjs'

const machine = {darwin: 'osx-bin', win32: 'win64-bin'}[process.platform] ?? 'linux64-bin'
const phoneCompiler = join(root, 'node_modules/hermes-compiler/hermesc', machine, 'hermesc')

const scratch = mkdtempSync(join(tmpdir(), 'mirvak-test-'))
const counts = {passed: 0, failed: 0}

/** Answers with what became of each file, too; nothing, when the run ended before its report. */
async function vitest(name, projects, more = []) {
  const report = join(scratch, `${name}.json`)
  const args = ['run', '--reporter=dot', '--reporter=json', `--outputFile.json=${report}`, ...more]
  const result = await run(
    'vitest',
    [...args, ...projects.flatMap(project => ['--project', project])],
    // What all workers load is compiled once.
    {
      keep: true,
      env: {
        APP_PAGE: wholeFolder,
        APP_BUNDLE: join(scratch, 'main'),
        NODE_COMPILE_CACHE: join(scratch, 'compiled'),
      },
    },
  )
  const files = existsSync(report) ? JSON.parse(readFileSync(report, 'utf8')).testResults : []
  return {...result, files}
}

const hasFailed = ({status}) => status === 'failed'
/** More of them don't fail by chance. */
const MOST_AGAIN = 8
/** Named again at the very end, which is all that some logs keep. */
const faults = []

function counted({files, ...result}) {
  for (const {name, message, assertionResults} of files) {
    for (const {status} of assertionResults) if (status in counts) counts[status]++
    const tests = assertionResults.filter(hasFailed)
    if (message && !tests.length) faults.push(`${relative(root, name)}: ${message}`)
    for (const {title, failureMessages} of tests) {
      faults.push(`${relative(root, name)}: ${title}\n${failureMessages.join('\n').slice(0, 1200)}`)
    }
  }
  return result
}

/**
 * What nobody handled would be missing in a second run, unless it came from a file that failed: what a flow
 * still waited for is given up with it.
 */
function isStray(output, failed) {
  if (!/Unhandled (Error|Rejection)/.test(output)) return false
  const origins = [...stripVTControlCharacters(output).matchAll(/error originated in "([^"]+)"/g)]
  return !origins.length || origins.some(([, file]) => !failed.includes(join(root, file)))
}

/** A busy machine can fail a test: the files that failed have a second run, with more room. */
async function tests(name, projects, chosen = []) {
  const first = await vitest(name, projects, chosen)
  const failed = first.files.filter(hasFailed).map(file => file.name)
  // What the app threw on a phone is no matter of time.
  const isSure = /The app threw on the phone/.test(first.output) || isStray(first.output, failed)
  if (!failed.length || failed.length > MOST_AGAIN || isSure) return counted(first)
  for (const {assertionResults} of first.files.filter(hasFailed)) {
    for (const {title, failureMessages} of assertionResults.filter(hasFailed)) {
      console.log(`       "${title}" failed: ${String(failureMessages[0]).split('\n')[0]}`)
    }
  }
  const second = await vitest(`${name}-again`, projects, ['--maxWorkers=3', ...failed])
  for (const file of failed) {
    const result = second.files.find(again => again.name === file)
    const word = result?.status === 'passed' ? 'passed' : 'failed'
    console.log(`       ${relative(root, file)} ${word} in its second run`)
  }
  const others = first.files.filter(file => !hasFailed(file))
  return counted({...second, files: [...others, ...second.files]})
}

const UNIT = ['!flows', '!phone']
/** What a minute is enough for. */
const MOST_NEAR = 150

async function testsNear({changed, tests: reached}) {
  const files = `${changed.length} changed files reach ${reached.length} files of unit tests`
  const isMore = reached.length > MOST_NEAR
  console.log(
    isMore ? `${files}: the nearest ${MOST_NEAR} run, "npm test -- unit" runs all` : files,
  )
  return reached.length ? tests('unit', UNIT, reached.slice(0, MOST_NEAR)) : {code: 0, output: ''}
}

/** Steps that have begun, by name: others can wait for them. */
const begun = {}

/** The second bundle finds ready what both have. */
async function bundle(edition, before) {
  await before
  const to = join(scratch, edition)
  const quietly = {aside: true, env: {APP_EDITION: edition}}
  const made = await buildPhone(to, quietly)
  if (made.code !== 0) return made
  // What a phone's engine can't read shows without its slowest steps, which the export always takes.
  const scripts = join(to, '_expo/static/js/android')
  const code = readdirSync(scripts).filter(name => name.endsWith('.js'))
  return run(
    phoneCompiler,
    ['-emit-binary', '-Og', '-w', '-out', `${to}.hbc`, ...code.map(name => join(scripts, name))],
    {keep: true, ...quietly},
  )
}

const types = () => run('tsc', ['--noEmit', '-p', '.'], {keep: true})
const lint = () => run('biome', ['ci', '--colors=off', '.'], {keep: true})

const nativeProject = edition => makeNativeProject({aside: true, env: {APP_EDITION: edition}})

/** Each step answers with its exit code and its output. They run side by side, but for what they wait for. */
const all = {
  types,
  lint,
  texts: () => run('node', ['scripts/texts.mjs', '--check'], {keep: true}),
  browser: () => buildWeb(wholeFolder),
  unit: () => tests('unit', UNIT),
  flows: async () => {
    const chromium = installChromium()
    const built = await (begun.browser ?? buildWeb(wholeFolder))
    await chromium
    return built.code === 0 ? tests('flows', ['flows']) : built
  },
  // They fill the pauses that the flows leave.
  android: () => bundle('main', begun.unit),
  games: () => bundle('games', begun.android ?? begun.unit),
  /** The phone's own code, which no browser runs. */
  phone: async () => {
    const built = await (begun.android ?? bundle('main'))
    return built.code === 0 ? tests('phone', ['phone']) : built
  },
  native: async () => {
    await begun.unit
    const games = await nativeProject('games')
    return games.code === 0 ? nativeProject('main') : games
  },
}

await install()
const [first, since = 'HEAD'] = process.argv.slice(2)
const isNear = first === 'near'
const wanted = isNear ? [] : process.argv.slice(2)
const chosen = name => !wanted.length || wanted.includes(name)

function nearSteps() {
  const change = near(since)
  const unit = () => testsNear(change)
  return {types, lint, unit, ...(change.hasTexts && {texts: all.texts})}
}
const steps = isNear ? nearSteps() : all

const failed = []
async function told(name) {
  const start = Date.now()
  const {code, output} = await begun[name]
  const seconds = ((Date.now() - start) / 1000).toFixed(0)
  console.log(`${code === 0 ? 'ok    ' : 'FAILED'} ${name} (${seconds} s)`)
  if (code === 0) return
  failed.push(name)
  console.log(
    output.length > 20000 ? `${output.slice(0, 4000)}\n…\n${output.slice(-16000)}` : output,
  )
}
const names = Object.keys(steps).filter(chosen)
for (const name of names) begun[name] = steps[name]()
await Promise.all(names.map(told))
rmSync(scratch, {recursive: true, force: true})
if (faults.length) console.log(`\n${faults.join('\n\n')}`)
if (failed.length) console.log(`\nFailed: ${failed.join(', ')}`)
console.log(`\n${counts.passed} passed, ${Math.max(counts.failed, failed.length)} failed`)
process.exit(failed.length ? 1 : 0)
