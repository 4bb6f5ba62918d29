/**
 * What every command of this project starts with. Plain JavaScript without dependencies: it runs
 * before anything is installed, on the machine's own Node.
 */
import {spawn} from 'node:child_process'
import {createHash} from 'node:crypto'
import {existsSync, readdirSync, readFileSync, renameSync, statSync, writeFileSync} from 'node:fs'
import {constants, setPriority} from 'node:os'
import {delimiter, join, relative, resolve} from 'node:path'
import {fileURLToPath} from 'node:url'

export const root = resolve(fileURLToPath(import.meta.url), '../..')
const bin = join(root, 'node_modules/.bin')
const windows = process.platform === 'win32'

const games = process.env.APP_EDITION === 'games'

const settings = {
  EXPO_OFFLINE: '1',
  EXPO_NO_TELEMETRY: '1',
  EXPO_NO_DOTENV: '1',
  // What isn't set is the sandbox's.
  EXPO_PUBLIC_SANDBOX: '1',
  // A phone tells which application it runs, a browser can't.
  ...(games && {EXPO_PUBLIC_APPLICATION_ID: 'com.mirvak.games'}),
}

/** Starts a command of the project's own tools; the installed Node comes before the machine's. */
export function start(command, args = [], {env = {}, ...options} = {}) {
  return spawn(command, args, {
    cwd: root,
    stdio: 'inherit',
    shell: windows,
    ...options,
    env: {...process.env, ...settings, PATH: bin + delimiter + process.env.PATH, ...env},
  })
}

/**
 * Runs a command to its end. Its output is shown, or kept and given back with `keep`. With `aside` it takes
 * of the machine what others leave.
 */
export function run(command, args, {keep = false, aside = false, ...options} = {}) {
  const child = start(command, args, {
    ...options,
    stdio: keep ? ['ignore', 'pipe', 'pipe'] : 'inherit',
  })
  if (aside && child.pid) setPriority(child.pid, constants.priority.PRIORITY_LOW)
  let output = ''
  child.stdout?.on('data', data => (output += data))
  child.stderr?.on('data', data => (output += data))
  return new Promise((done, fail) => {
    child.on('error', fail)
    child.on('close', code => done({code: code ?? 1, output}))
  })
}

/** For what a command can't do without: when that has failed, it ends with the same words and code. */
export function orEnd({code, output}) {
  if (code === 0) return
  console.error(output)
  process.exit(code)
}

/** The app's scripts for phones as one can read them, with the way back to the sources. */
export const buildPhone = (folder, options = {}) =>
  run(
    'expo',
    [
      ...['export', '--platform', 'android', '--no-minify', '--no-bytecode', '--source-maps'],
      ...['--output-dir', folder],
    ],
    {keep: true, ...options, env: {CI: '1', ...options.env}},
  )

/**
 * Makes the folder of the native project anew, for the chosen edition: what lies there may be that of the other
 * one, or older than the configuration.
 */
export const makeNativeProject = (options = {}) =>
  run('expo', ['prebuild', '--platform', 'android', '--no-install', '--clean'], {
    keep: true,
    ...options,
    env: {CI: '1', ...options.env},
  })

const hashOf = texts => {
  const hash = createHash('sha256')
  for (const text of texts) hash.update(text)
  return hash.digest('hex')
}

/** Installs the dependencies when the lock file has changed since they were installed. */
export async function install() {
  const mark = join(root, 'node_modules/.installed')
  const wanted = hashOf([readFileSync(join(root, 'package-lock.json'))])
  if (existsSync(mark) && readFileSync(mark, 'utf8') === wanted) return
  console.log('Installing the dependencies …')
  orEnd(await run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], {keep: true}))
  writeFileSync(mark, wanted)
}

function* files(path) {
  if (!existsSync(path)) return
  if (!statSync(path).isDirectory()) {
    yield path
    return
  }
  for (const name of readdirSync(path).sort()) yield* files(join(path, name))
}

export const webFolder = join(root, 'dist', games ? 'web-games' : 'web')
/** The app in one file, as phones have it: each flow's new browser would fetch hundreds of small ones. */
export const wholeFolder = `${webFolder}-whole`

/**
 * Builds the app for the browser, again only when something it is made of has changed. Answers with the exit
 * code and the output of the build.
 */
export async function buildWeb(folder = webFolder) {
  const parts = [
    'src',
    'assets',
    'public',
    'index.ts',
    'app.config.ts',
    'babel.config.js',
    'metro.config.js',
    'package-lock.json',
  ]
  const sources = parts
    .flatMap(part => [...files(join(root, part))])
    .filter(file => !/\.test\.tsx?$/.test(file))
  const given = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
  const wanted = hashOf([
    JSON.stringify(given),
    ...sources.flatMap(file => [file.slice(root.length), readFileSync(file)]),
  ])
  const mark = join(folder, '.built')
  if (existsSync(mark) && readFileSync(mark, 'utf8') === wanted) return {code: 0, output: ''}
  console.log('Building the app for the browser …')
  const isWhole = folder === wholeFolder
  const args = ['export', '--platform', 'web', ...(isWhole ? ['--no-minify'] : [])]
  const result = await run('expo', [...args, '--output-dir', folder], {
    keep: true,
    env: {CI: '1', ...(isWhole && {EXPO_NO_BUNDLE_SPLITTING: '1'})},
  })
  if (result.code !== 0) return result
  if (isWhole) {
    const made = await shorten(folder)
    if (made.code !== 0) return made
  } else shortenNames(folder)
  writeFileSync(mark, wanted)
  return result
}

/** One file is shortened in seconds, where the export would take minutes for its modules. */
function shorten(folder) {
  const scripts = [...files(folder)].filter(file => file.endsWith('.js'))
  const args = ['--minify', '--allow-overwrite', '--log-level=error', `--outdir=${folder}`]
  return run('esbuild', [...scripts, ...args, `--outbase=${folder}`], {keep: true})
}

/**
 * Each script lists the files that later ones need. Under the names that they are built with, these lists
 * are a fifth of what the app starts with.
 */
function shortenNames(folder) {
  const scripts = [...files(folder)].filter(file => file.endsWith('.js'))
  const page = readFileSync(join(folder, 'index.html'), 'utf8')
  const short = new Map()
  for (const file of scripts) {
    const address = relative(folder, file).replaceAll('\\', '/')
    const hash = /-([0-9a-f]{32})\.js$/.exec(address)?.[1]
    if (hash && !page.includes(address)) short.set(`/${address}`, `/_expo/-${hash.slice(0, 12)}.js`)
  }
  for (const file of scripts) {
    const code = readFileSync(file, 'utf8')
    writeFileSync(
      file,
      code.replace(/\/_expo\/static\/js\/web\/[\w.-]+?\.js/g, name => short.get(name) ?? name),
    )
  }
  for (const [name, next] of short) renameSync(join(folder, name), join(folder, next))
}
