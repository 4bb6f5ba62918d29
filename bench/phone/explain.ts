import {startSandbox} from '../../sandbox/server'
import {Drawn} from './drawn'
import {rest, runToEnd, startSignedIn} from './signed-in'
import {WAY} from './ways'

/** Tells which components the steps with such a word draw, and for what. */
async function explain([bundle, word]: string[]) {
  const drawn = new Drawn()
  const phone = await startSignedIn(await startSandbox({port: 0}), {
    bundle,
    onEngine: drawn.watch,
  })
  for (const {name, before, act} of WAY) {
    await before?.(phone)
    await rest(phone)
    drawn.clear()
    await act(phone)
    await rest(phone)
    if (name.includes(word)) console.log(`\n${name}\n${drawn.told()}`)
  }
}

void runToEnd(explain(process.argv.slice(2)))
