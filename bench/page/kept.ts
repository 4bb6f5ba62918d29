import type {CDPSession} from 'playwright-core'

/** The browser's own: machine code that it makes of what ran often, and notes about the page. */
const BROWSERS = new Set(['code', 'object shape', 'native', 'hidden', 'synthetic'])

interface Snapshot {
  snapshot: {meta: {node_fields: string[]; node_types: [string[]]}}
  nodes: number[]
}

/** Megabytes that the app itself holds, after everything that can go has gone. */
export async function keptMB(devtools: CDPSession) {
  const chunks: string[] = []
  const add = ({chunk}: {chunk: string}) => chunks.push(chunk)
  await devtools.send('HeapProfiler.collectGarbage')
  devtools.on('HeapProfiler.addHeapSnapshotChunk', add)
  await devtools.send('HeapProfiler.takeHeapSnapshot', {reportProgress: false})
  devtools.off('HeapProfiler.addHeapSnapshotChunk', add)
  const {snapshot, nodes}: Snapshot = JSON.parse(chunks.join(''))
  const {node_fields: fields, node_types: types} = snapshot.meta
  const type = fields.indexOf('type')
  const size = fields.indexOf('self_size')
  let bytes = 0
  for (let at = 0; at < nodes.length; at += fields.length) {
    if (!BROWSERS.has(types[0][nodes[at + type]])) bytes += nodes[at + size]
  }
  return Math.round(bytes / 1e5) / 10
}
