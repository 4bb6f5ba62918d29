import {fork} from 'node:child_process'
import {once} from 'node:events'
import {availableParallelism} from 'node:os'

/** Has the file play so many matches, some on each core, and adds their figures up. */
export async function onEveryCore<Run extends {matches: number}, Tally extends object>(
  file: string,
  run: Run,
): Promise<Tally> {
  const cores = availableParallelism()
  const seeds = Array.from({length: run.matches}, (_, seed) => seed)
  const parts = await Promise.all(
    Array.from({length: cores}, async (_, core) => {
      const helper = fork(file)
      helper.send({run, seeds: seeds.filter(seed => seed % cores === core)})
      const [tally] = await Promise.race([once(helper, 'message'), once(helper, 'exit')])
      if (typeof tally !== 'object' || tally === null) throw new Error('a match failed')
      helper.disconnect()
      return tally as Record<string, number>
    }),
  )
  const sum = (name: string) => parts.reduce((total, part) => total + part[name], 0)
  return Object.fromEntries(Object.keys(parts[0]).map(name => [name, sum(name)])) as Tally
}

/** The other end: what a helper process does with its share. */
export function playShare<Run>(play: (run: Run, seeds: number[]) => object) {
  process.once('message', ({run, seeds}: {run: Run; seeds: number[]}) => {
    process.send!(play(run, seeds))
  })
}

/** Sorted times, as a row of a table. */
export function spread(times: number[]) {
  const at = (share: number) => `${times[Math.floor(times.length * share)].toFixed(1)} ms`
  return {choices: times.length, median: at(0.5), '99 %': at(0.99), longest: at(1 - 1e-9)}
}
