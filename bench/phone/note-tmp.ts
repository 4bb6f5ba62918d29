/*
 * Prints what the bundle passes to __note during one step of WAY, counted by its text and divided
 * by React's commits. Drawn serves here just to hear of commits: its look is replaced, so no tree
 * is walked. The sign-in and the earlier steps run while `on` is false, and leave no counts.
 */
import {startSandbox} from '../../sandbox/server'
import {Drawn} from './drawn'
import {rest, runToEnd, startSignedIn} from './signed-in'
import {startPhone} from '../../standin/phone'
import {WAY} from './ways'
// the bundle calls __note(x): told with the commits between
async function main([bundle, word]: string[]) {
  const drawn = new Drawn() as any
  let on = false, n = 0
  const counts = new Map<string, number>()
  drawn.look = () => { if (on) { flush(); console.log(`-- commit ${n++}`) } }
  const flush = () => { for (const [k, v] of [...counts].sort((a, b) => b[1] - a[1])) console.log(`${v}× ${k}`); counts.clear() }
  const sandbox = await startSandbox({port: 0})
  const onEngine = (engine: any) => { drawn.watch(engine); engine.define({__note: (x: any) => { if (on) { const k = String(x); counts.set(k, (counts.get(k) ?? 0) + 1) } }}) }
  const first = await startSignedIn(sandbox, {bundle, onEngine} as any); const {memory} = first; first.close()
  const phone = await startPhone({bundle, settings: sandbox.settings, memory, onEngine} as any)
  await phone.hand.see(/^(todayScreen|page)/)
  const at = WAY.findIndex(({name}) => name === word)
  for (const {name, before, act} of WAY.slice(0, at + 1)) {
    await before?.(phone); await rest(phone); on = name === word; await act(phone); await rest(phone)
  }
  // Notes made after the last commit have no later one to print them.
  flush()
}
void runToEnd(main(process.argv.slice(2)))
