import {startSandbox} from '../../sandbox/server'
import {callsSince} from './calls'
import {Drawn} from './drawn'
import {scriptOf} from './script-time'
import {rest, runToEnd, startSignedIn} from './signed-in'
import {WAY} from './ways'

/** Tells which components the steps with such a word draw, and for what, and which functions they call most. */
async function explain([bundle, word]: string[]) {
  const drawn = new Drawn()
  const script = scriptOf(bundle)
  const phone = await startSignedIn(await startSandbox({port: 0}), {
    bundle,
    onEngine: drawn.watch,
  })
  for (const {name, before, act} of WAY) {
    await before?.(phone)
    await rest(phone)
    drawn.clear()
    await callsSince(script)
    await act(phone)
    await rest(phone)
    const calls = await callsSince(script)
    if (!name.includes(word)) continue
    console.log(`\n${name}\n${drawn.told()}\n${calls.count} calls\n${calls.told()}`)
  }
}

void runToEnd(explain(process.argv.slice(2)))
