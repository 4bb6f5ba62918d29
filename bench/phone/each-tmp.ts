/*
 * Splits one step of WAY into React's commits, and tells for each how many calls of bundle
 * functions led up to it, how many nodes were looked at and what was drawn. A wrapper around the
 * look method of Drawn reads the counters when a commit's walk ends. The steps before the named
 * one are done, but not told. The file gets the sums and the calls commit by commit.
 */
import {Session} from 'node:inspector'
import {writeFileSync} from 'node:fs'
import {startSandbox} from '../../sandbox/server'
import {Drawn} from './drawn'
import {rest, runToEnd, startSignedIn} from './signed-in'
import {startPhone} from '../../standin/phone'
import {WAY} from './ways'
// calls commit by commit
async function main([bundle, word, out, most = '12']: string[]) {
  const session = new Session(); session.connect()
  // A session on its own thread answers before post returns, so r is set by then. The counters are
  // read in the middle of a commit, where nothing can be awaited.
  const post = (m: string, p?: any): any => { let r: any; (session as any).post(m, p, (e: any, x: any) => { if (e) throw e; r = x }); return r }
  post('Profiler.enable')
  const drawn = new Drawn() as any
  let on = false; const all: any[] = []
  const take = () => {
    const {result} = post('Profiler.takePreciseCoverage')
    const calls: Record<string, number> = {}; let sum = 0
    for (const {url, functions} of result) if (/index-\w+\.js$/.test(url))
      for (const {functionName, ranges: [{startOffset, count}]} of functions) if (count) { sum += count; calls[`${functionName}@${startOffset}`] = count }
    return {sum, calls}
  }
  let nodes = 0, depth = 0
  const look = drawn.look.bind(drawn)
  let told: string[] = []
  drawn.look = (now: any, before: any) => {
    nodes++
    // look calls itself through the object, so children pass through this wrapper too, and depth 0
    // marks a commit's root. The root isn't counted: with two children looked at, nodes ends at 2.
    const top = !depth
    if (top) { drawn.clear(); nodes = 0 }
    depth++; look(now, before); depth--
    if (top && on) {
      const {sum, calls} = take(); all.push(calls)
      const begun = [...drawn.begun.keys()].map((k: string) => k.slice(0, 90)).join(' | ')
      const line = `#${all.length - 1} calls ${String(sum).padStart(6)} nodes ${String(nodes).padStart(4)} drawn ${String(drawn.count).padStart(4)}  ${begun}`
      console.log(line)
    }
  }
  const sandbox = await startSandbox({port: 0})
  const first = await startSignedIn(sandbox, {bundle}); const {memory} = first; first.close()
  const phone = await startPhone({bundle, settings: sandbox.settings, memory, onEngine: drawn.watch} as any)
  await phone.hand.see(/^(todayScreen|page)/)
  post('Profiler.startPreciseCoverage', {callCount: true, detailed: false})
  const at = WAY.findIndex(({name}) => name === word)
  for (const {name, before, act} of WAY.slice(0, at + 1)) {
    await before?.(phone)
    await rest(phone)
    on = name === word
    if (on) take()
    await act(phone)
    await rest(phone)
  }
  // Calls made after the last commit become an entry of their own, so the total includes them.
  const {sum, calls} = take(); all.push(calls); console.log(`#${all.length - 1} after the last commit ${sum}`)
  const total: Record<string, number> = {}
  for (const c of all) for (const [k, v] of Object.entries(c)) total[k] = (total[k] ?? 0) + (v as number)
  console.log('total', Object.values(total).reduce((a, b) => a + b, 0))
  const steps: any = {all: total}; all.forEach((c, i) => { steps[i] = c })
  writeFileSync(out, JSON.stringify(steps))
}
void runToEnd(main(process.argv.slice(2)))
