/**
 * How long the phone's engine works on the app's own script, beside an empty app on the same stack.
 *
 *     npm run bench -- phone [--rounds 3] [--bundle FOLDER --empty FOLDER]
 *     npm run bench -- phone --why follow
 *
 * With `--why` nothing is timed: for the steps with that word in their names it tells which components were drawn,
 * and for what. With folders nothing is built.
 */
import {fork} from 'node:child_process'
import {once} from 'node:events'
import {mkdtempSync, rmSync} from 'node:fs'
import {tmpdir} from 'node:os'
import {join} from 'node:path'
import {parseArgs} from 'node:util'
import {buildPhone} from '../scripts/run.mjs'

const {values} = parseArgs({
  options: {
    rounds: {type: 'string', default: '3'},
    why: {type: 'string', default: ''},
    bundle: {type: 'string'},
    empty: {type: 'string'},
  },
})

/** Everything is compiled before it runs, and nothing gets faster by running often: so the phone's engine works. */
const AS_PHONES_DO = [
  ...['--no-lazy', '--no-flush-bytecode', '--regexp-interpret-all'],
  ...['--no-opt', '--no-maglev', '--no-sparkplug'],
]

async function build(folder: string, options?: {cwd: string}) {
  const {code, output} = await buildPhone(folder, options)
  if (code !== 0) throw new Error(output)
  return folder
}

/** Runs the part that measures or explains as the phone's engine would. */
async function runPart(name: string, args: string[]) {
  const child = fork(join(import.meta.dirname, 'phone', name), args, {
    execArgv: [...process.execArgv, ...AS_PHONES_DO],
  })
  const [code] = await once(child, 'exit')
  process.exitCode = code ?? 1
}

async function main() {
  const scratch = mkdtempSync(join(tmpdir(), 'mirvak-phone-'))
  try {
    const bundle = values.bundle ?? (await build(join(scratch, 'app')))
    if (values.why) return await runPart('explain.ts', [bundle, values.why])
    const cwd = join(import.meta.dirname, 'empty')
    const empty = values.empty ?? (await build(join(scratch, 'empty'), {cwd}))
    await runPart('rounds.ts', [bundle, empty, values.rounds])
  } finally {
    rmSync(scratch, {recursive: true, force: true})
  }
}

void main()
