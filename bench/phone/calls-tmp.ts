/*
 * Counts how often functions of the bundle's index script are called at the start and in the steps
 * of WAY, up to the one named. A first phone signs in and is closed; its memory goes to a second
 * one, whose start and steps are counted. Each goes through take, which prints the sum and keeps
 * the counts by function, and the file is written once all are done.
 */
import {Session} from 'node:inspector/promises'
import {writeFileSync} from 'node:fs'
import {startSandbox} from '../../sandbox/server'
import {rest, runToEnd, startSignedIn} from './signed-in'
import {startPhone} from '../../standin/phone'
import {WAY} from './ways'
// calls of the bundle's own functions, a step at a time: the same however busy the machine is
async function main([bundle, out, upTo = 'a chat']: string[]) {
  const session = new Session(); session.connect()
  await session.post('Profiler.enable')
  const sandbox = await startSandbox({port: 0})
  const first = await startSignedIn(sandbox, {bundle})
  const {memory} = first; first.close()
  const all: Record<string, Record<string, number>> = {}
  await session.post('Profiler.startPreciseCoverage', {callCount: true, detailed: false})
  const take = async (name: string, task: () => Promise<unknown>) => {
    // Reading also sets the counters back to zero, so what ran before the task, such as a step's
    // own preparation, stays out of its count.
    await session.post('Profiler.takePreciseCoverage'); await task()
    const {result} = await session.post('Profiler.takePreciseCoverage')
    const calls: Record<string, number> = {}; let sum = 0
    for (const {url, functions} of result) if (/index-\w+\.js$/.test(url))
      for (const {functionName, ranges: [{startOffset, count}]} of functions) if (count) { sum += count; calls[`${functionName}@${startOffset}`] = count }
    all[name] = calls
    console.log(name.padEnd(28), sum)
  }
  let phone: any
  await take('start', async () => { phone = await startPhone({bundle, settings: sandbox.settings, memory}); await phone.hand.see(/^(todayScreen|page)/) })
  for (const {name, before, act} of WAY) {
    await before?.(phone); await rest(phone)
    await take(name, async () => { await act(phone); await rest(phone) })
    if (name === upTo) break
  }
  writeFileSync(out, JSON.stringify(all))
}
void runToEnd(main(process.argv.slice(2)))
