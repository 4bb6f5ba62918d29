/** Which unit tests a change reaches: those whose imports lead to a changed file, the nearest first. */
import {execFileSync} from 'node:child_process'
import {existsSync, readFileSync} from 'node:fs'
import {join, posix} from 'node:path'
import {root} from './run.mjs'

/** As the tests' bundler looks for them: the browser's module comes before the phone's. */
const ENDINGS = ['', '.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.js', '.json']
const CODE = /\.([mc]?[jt]s|tsx)$/
const TEST = /^(src|sandbox|scripts)\/.*\.test\.tsx?$/
/** Types are gone by the time that a test runs: the compiler looks after them. */
const TYPES = /^(import|export) type [^;'"]*['"][^'"]+['"]/gm
/** Imports, mocks, and files or whole folders that are read by their place. */
const PLACES =
  /['"`]((?:@|\.\.?|\/?(?:src|assets|sandbox|scripts|public))\/[^'"`$*\s]*)[^'"`\n]*['"`]/g

const git = (...args) =>
  execFileSync('git', ['-c', 'core.quotePath=false', ...args], {
    cwd: root,
    encoding: 'utf8',
    maxBuffer: 1e9,
  })
    .split('\n')
    .filter(Boolean)

const isThere = file => existsSync(join(root, file))

/** What the app's texts begin with in code. */
const TEXT = /\b(t|msg)`|\b(t|msg|plural)\(|<(Trans|Plural)\b/

/** Whether the change brings texts, which need their translations. */
function bringsTexts(since, untracked) {
  const added = git('diff', '--unified=0', since, '--', 'src').filter(line => line.startsWith('+'))
  const made = untracked.filter(file => file.startsWith('src/') && CODE.test(file))
  return [...added, ...made.map(file => readFileSync(join(root, file), 'utf8'))].some(code =>
    TEXT.test(code),
  )
}

/** Answers with the changed files, the tests that they reach, and whether there are new texts. */
export function near(since) {
  const untracked = git('ls-files', '--others', '--exclude-standard')
  const changed = [...git('diff', '--name-only', '--no-renames', since, '--'), ...untracked]
  const files = new Set([...git('ls-files'), ...changed])
  const folders = new Map()
  for (const file of files) {
    for (let folder = posix.dirname(file); folder !== '.'; folder = posix.dirname(folder)) {
      if (!folders.has(folder)) folders.set(folder, [])
      folders.get(folder).push(file)
    }
  }

  function placed(from, place) {
    const path = place.startsWith('@/')
      ? `src/${place.slice(2)}`
      : place.startsWith('.')
        ? posix.join(posix.dirname(from), place)
        : place.replace(/^\//, '')
    const ending = ENDINGS.find(ending => files.has(path + ending))
    return ending === undefined ? (folders.get(path.replace(/\/$/, '')) ?? []) : [path + ending]
  }

  const users = new Map()
  for (const file of files) {
    // Who still asks for a file that was removed is reached, too.
    if (!CODE.test(file) || !isThere(file)) continue
    const code = readFileSync(join(root, file), 'utf8').replace(TYPES, '')
    for (const [, place] of code.matchAll(PLACES)) {
      for (const used of placed(file, place)) {
        if (!users.has(used)) users.set(used, new Set())
        users.get(used).add(file)
      }
    }
  }

  const reached = new Set(changed)
  for (const file of reached) for (const user of users.get(file) ?? []) reached.add(user)
  const hasTexts = bringsTexts(since, untracked)
  return {changed, hasTexts, tests: [...reached].filter(file => TEST.test(file) && isThere(file))}
}
