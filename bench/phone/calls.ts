import {Session} from 'node:inspector/promises'

const session = new Session()
session.connect()
let counting: Promise<unknown> | undefined

const count = () =>
  session
    .post('Profiler.enable')
    .then(() => session.post('Profiler.startPreciseCoverage', {callCount: true, detailed: false}))

/**
 * How often the bundle's own functions were called since this was last asked: the same on a busy machine. The engine
 * is slower from then on, even if it counts no more.
 */
export async function callsSince(bundle: string) {
  counting ??= count()
  await counting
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
