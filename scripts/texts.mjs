/**
 * `npm run texts`: takes the texts out of the code into the catalogues (one file an area and
 * language) and lists what still lacks a translation, or has two. With `--check` nothing is written.
 */
import {existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync} from 'node:fs'
import {dirname, join, relative, sep} from 'node:path'
import {contradictions, fillKnown, textsOf, typesetFrench} from './catalogues.mts'
import {install, root, run} from './run.mjs'

const folder = join(root, 'src/locale/catalogs')
const languages = ['fr', 'ar']
const check = process.argv.includes('--check')

function* catalogues(path = folder) {
  if (!existsSync(path)) return
  for (const entry of readdirSync(path, {withFileTypes: true}).sort((a, b) =>
    a.name < b.name ? -1 : 1,
  )) {
    const file = join(path, entry.name)
    if (entry.isDirectory()) yield* catalogues(file)
    else if (entry.name.endsWith('.po')) yield file
  }
}

const contents = () => new Map([...catalogues()].map(file => [file, readFileSync(file, 'utf8')]))

/** The module that joins the areas of one language; it is loaded when the language is chosen. */
function joined(language) {
  // In the order that the linter asks of imports: capitals are no matter.
  const areas = [...catalogues()]
    .filter(file => file.endsWith(`${sep}${language}.po`))
    .map(file => [file.toLowerCase(), file])
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map(([, file]) => file)
  const name = file =>
    relative(folder, dirname(file))
      .split(sep)
      .map((word, i) => (i ? word[0].toUpperCase() + word.slice(1) : word))
      .join('')
      .replace(/-(.)/g, (_, letter) => letter.toUpperCase())
  const imports = areas.map(
    file =>
      `import {messages as ${name(file)}} from './${relative(folder, file).split(sep).join('/')}'`,
  )
  const spreads = areas.map(file => `...${name(file)}`)
  return `// Written by \`npm run texts\`.\n${imports.join('\n')}\n\nexport const messages = {${spreads.join(', ')}}\n`
}

await install()
const before = contents()
const {code, output} = await run('lingui', ['extract', '--clean'], {
  keep: true,
  // On a busy machine its workers take longer to begin than they are given.
  env: {THREADS_WORKER_INIT_TIMEOUT: '120000'},
})
if (code !== 0 || /error/i.test(output.replace(/0 errors/g, ''))) {
  console.error(output)
  process.exit(1)
}
const after = contents()
for (const language of languages) {
  const isOf = ([file]) => file.endsWith(`${sep}${language}.po`)
  const others = [...before, ...after].filter(isOf).map(([, catalogue]) => catalogue)
  for (const [file, catalogue] of [...after].filter(isOf)) {
    const known = fillKnown(catalogue, others)
    const filled = language === 'fr' ? typesetFrench(known) : known
    after.set(file, filled)
    if (!check && filled !== catalogue) writeFileSync(file, filled)
  }
}
const empty = [...after].flatMap(([file, catalogue]) =>
  textsOf(catalogue)
    .filter(({translation}) => !translation)
    .map(({text}) => `${relative(root, file)}: "${text}"`),
)
const twofold = languages.flatMap(language =>
  contradictions(
    [...after]
      .filter(([file]) => file.endsWith(`${sep}${language}.po`))
      .map(([file, catalogue]) => [relative(root, file), catalogue]),
  ),
)

/** Two texts that differ only in how they are laid out are the same. */
const plain = text => text.replace(/\s/g, '').replace(/,}/g, '}')
const stale = []
for (const language of languages) {
  const file = join(folder, `${language}.ts`)
  const text = joined(language)
  const old = existsSync(file) ? readFileSync(file, 'utf8') : ''
  if (plain(old) !== plain(text)) stale.push(relative(root, file))
  if (!check) writeFileSync(file, text)
}
if (!check) await run('biome', ['format', '--write', folder], {keep: true})

if (check) {
  for (const [file, text] of after) if (before.get(file) !== text) stale.push(relative(root, file))
  for (const file of after.keys()) if (!before.has(file)) rmSync(file)
  for (const [file, text] of before) {
    mkdirSync(dirname(file), {recursive: true})
    writeFileSync(file, text)
  }
}
for (const line of empty.slice(0, 40)) console.log(`no translation: ${line}`)
if (empty.length > 40) console.log(`… and ${empty.length - 40} more`)
for (const file of check ? stale : []) console.log(`out of date: ${file} (run "npm run texts")`)
for (const line of twofold) {
  console.log(`two translations: ${line}. Use the same words, or give one text a context.`)
}
const wrong = empty.length + (check ? stale.length : 0)
console.log(wrong ? `Texts: ${empty.length} without a translation` : 'Texts: all translated')
if (twofold.length || (check && wrong)) process.exit(1)
