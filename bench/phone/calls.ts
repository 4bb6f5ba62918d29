import {Session} from 'node:inspector/promises'

const session = new Session()
session.connect()
const ready = session
  .post('Profiler.enable')
  .then(() => session.post('Profiler.startPreciseCoverage', {callCount: true, detailed: false}))

/** How often the bundle's own functions were called since this was last asked: the same on a busy machine. */
export async function callsSince(bundle: string) {
  await ready
  const {result} = await session.post('Profiler.takePreciseCoverage')
  const own = result.filter(({url}) => url.endsWith(bundle)).flatMap(({functions}) => functions)
  const calls = own.map(({functionName, ranges: [{count}]}) => ({functionName, count}))
  return {
    count: calls.reduce((sum, {count}) => sum + count, 0),
    /** The most frequent first. */
    told: (most = 30) =>
      calls
        .toSorted((one, other) => other.count - one.count)
        .slice(0, most)
        .map(({functionName, count}) => `${String(count).padStart(6)} ${functionName || 'unnamed'}`)
        .join('\n'),
  }
}

/** Counting costs time: nothing is measured before it ends. */
export const stopCounting = () => session.post('Profiler.stopPreciseCoverage')
