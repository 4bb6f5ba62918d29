import {type Profiler, Session} from 'node:inspector/promises'

const SAMPLE_US = 200

const session = new Session()
session.connect()
const ready = session
  .post('Profiler.enable')
  .then(() => session.post('Profiler.setSamplingInterval', {interval: SAMPLE_US}))

/** Milliseconds that a bundle's own script works during a task; what stands in for the phone is left out. */
export async function scriptTime(bundle: string, task: () => Promise<unknown>) {
  await ready
  await session.post('Profiler.start')
  const before = process.threadCpuUsage()
  await task()
  const {user, system} = process.threadCpuUsage(before)
  const {profile} = await session.post('Profiler.stop')
  // A busy machine stretches the pauses between samples: they only tell how the thread's own time is shared.
  return ((user + system) / 1000) * shareOf(bundle, profile)
}

/** Of the time that the thread works, the measuring itself left out. */
function shareOf(bundle: string, {nodes, samples = [], timeDeltas = []}: Profiler.Profile) {
  const byId = new Map(nodes.map(node => [node.id, node]))
  const own = new Set<number>()
  const left = new Set<number>()
  const look = (node: Profiler.ProfileNode, above: string) => {
    const {functionName, url} = node.callFrame
    // What belongs to the engine works for whoever has called it.
    const place = url || (functionName.startsWith('(') ? functionName : above)
    if (place.endsWith(bundle)) own.add(node.id)
    if (place === '(idle)' || place === 'node:inspector') left.add(node.id)
    for (const child of node.children ?? []) look(byId.get(child)!, place)
  }
  look(nodes[0], '')
  const sum = (isIn: (id: number) => boolean) =>
    samples.reduce((all, id, at) => all + (isIn(id) ? timeDeltas[at] : 0), 0)
  return sum(id => own.has(id)) / sum(id => !left.has(id))
}
