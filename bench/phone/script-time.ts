import {readdirSync} from 'node:fs'
import {type Profiler, Session} from 'node:inspector/promises'
import {join} from 'node:path'

const SAMPLE_US = 200
/** A longer pause between two samples is a busy machine's, on which something else had its turn. */
const MOST_US = 1000

const session = new Session()
session.connect()
const ready = session
  .post('Profiler.enable')
  .then(() => session.post('Profiler.setSamplingInterval', {interval: SAMPLE_US}))

/** The name of a bundle's one script. */
export const scriptOf = (bundle: string) =>
  readdirSync(join(bundle, '_expo/static/js/android')).find(name => name.endsWith('.js'))!

/** Milliseconds that a bundle's own script works during a task; what stands in for the phone is left out. */
export async function scriptTime(bundle: string, task: () => Promise<unknown>) {
  await ready
  await session.post('Profiler.start')
  await task()
  const {profile} = await session.post('Profiler.stop')
  const {samples = [], timeDeltas = []} = profile
  const own = functionsOf(bundle, profile)
  const times = timeDeltas.filter((_, at) => own.has(samples[at]))
  return times.reduce((sum, us) => sum + Math.min(us, MOST_US), 0) / 1000
}

/** What belongs to the engine itself works for whoever has called it. */
function functionsOf(bundle: string, {nodes}: Profiler.Profile) {
  const own = new Set<number>()
  const byId = new Map(nodes.map(node => [node.id, node]))
  const look = (id: number, isAbove: boolean) => {
    const {callFrame, children = []} = byId.get(id)!
    const isOwn = callFrame.url ? callFrame.url.endsWith(bundle) : isAbove
    if (isOwn) own.add(id)
    for (const child of children) look(child, isOwn)
  }
  look(nodes[0].id, false)
  return own
}
