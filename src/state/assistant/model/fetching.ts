import {createLatest} from '@/base/latest'
import {runtime} from '@/platform/language-model'
import {type Network, readNetwork} from '@/platform/network'
import {readEngineRecord, writeEngineRecord} from '../engine-record'
import {Download, type DownloadResult} from './download'
import {
  absolutePath,
  CELLULAR_ASK_BYTES,
  isFreeNetwork,
  listModelFiles,
  onWifi,
  relativePathFor,
  removeFile,
  resumePoint,
} from './files'
import {keyOf, type ModelSpec} from './manifest'
import {getEngine, landEngine, noteEngine, setEngine} from './state'

const TELLS_EVERY_MS = 250

let running: Download | undefined
let isStarting = false
const starts = createLatest()
let isPausedByUser = false
let hasLeftWifi = false
/** The model that may come over mobile data, whatever it costs. */
let allowed: string | undefined

export const isFetching = () => !!running || isStarting

interface Options {
  /** The engine itself wants it: it heeds a user's pause. */
  auto?: boolean
  /** Mobile data may be used for this model. */
  cellular?: boolean
}

const mayUseMobile = (spec: ModelSpec) =>
  allowed === keyOf(spec) || (!getEngine().wifiOnly && spec.bytes <= CELLULAR_ASK_BYTES)

/** Fetches the model for this phone, or goes on with it. */
export async function fetchModel({auto = false, cellular = false}: Options = {}) {
  const {spec, status} = getEngine()
  if (!spec || isFetching() || !runtime().available || (auto && isPausedByUser)) return
  if (['ready', 'loading', 'off', 'web'].includes(status)) return
  isStarting = true
  const isWanted = starts.start()
  if (!auto) {
    isPausedByUser = false
    writeEngineRecord({declined: undefined})
  }
  if (cellular) allowed = keyOf(spec)
  const isFree = await onWifi()
  if (!isWanted()) return
  isStarting = false
  if (isFree || mayUseMobile(spec)) await run(spec)
  else setEngine({status: 'waiting-wifi'})
}

async function run(spec: ModelSpec) {
  const {id, tier, version, url, bytes: total} = spec
  const {download: stored} = readEngineRecord()
  const isSame = !!stored && keyOf(stored) === keyOf(spec)
  const resumeData = resumePoint(spec, isSame ? stored.resumeData : undefined)
  const record = {id, tier, version, url, bytes: total, path: relativePathFor(spec), md5: ''}
  const keep = (point?: string) => writeEngineRecord({download: {...record, resumeData: point}})
  running = new Download(spec)
  hasLeftWifi = false
  keep(resumeData)
  const bytes = /^\d+$/.test(resumeData ?? '')
    ? Number(resumeData)
    : (getEngine().progress?.bytes ?? 0)
  setEngine({status: 'downloading', error: null, progress: {bytes, total}})
  noteEngine(`${resumeData ? 'resuming' : 'downloading'} ${spec.name}`)
  let toldAt = 0
  const result = await running.run(
    progress => {
      if (Date.now() - toldAt < TELLS_EVERY_MS && progress.bytes < total) return
      toldAt = Date.now()
      setEngine({progress})
    },
    resumeData,
    {onCheckpoint: keep, onVerifying: () => landEngine({status: 'verifying'})},
  )
  running = undefined
  if ('path' in result) return finish(spec, result)
  fail(result, keep)
}

function finish(
  {id, tier, version, bytes, name}: ModelSpec,
  result: {path: string; sha256?: string},
) {
  const installed = {id, tier, version, path: result.path, bytes}
  writeEngineRecord({installed, download: undefined})
  landEngine({status: 'ready', installed, progress: null, error: null})
  noteEngine(`ready: ${name}${result.sha256 ? ' (sha256 ok)' : ''}`)
  sweepOldFiles(result.path)
}

function fail(
  {reason, error, resumeData}: Exclude<DownloadResult, {path: string}>,
  keep: (point?: string) => void,
) {
  if (reason === 'paused') return rest(resumeData, keep)
  if (['cancelled', 'space', 'mismatch'].includes(reason)) {
    writeEngineRecord({download: undefined})
    setEngine({progress: null})
  }
  if (reason === 'cancelled') return landEngine({status: 'absent'})
  const {spec} = getEngine()
  // It would not verify at the next start either, a gigabyte later.
  if (reason === 'mismatch' && spec) writeEngineRecord({declined: keyOf(spec)})
  const told =
    reason === 'space' ? 'space' : reason === 'mismatch' ? `mismatch: ${error}` : error || 'failed'
  landEngine({status: 'failed', error: told})
  if (reason === 'space') noteEngine('not enough free space')
  else if (reason === 'mismatch') noteEngine(`file did not verify (${error})`)
  else noteEngine(`download failed: ${told}`)
}

function rest(resumeData: string | undefined, keep: (point?: string) => void) {
  keep(resumeData)
  if (hasLeftWifi) {
    hasLeftWifi = false
    landEngine({status: 'waiting-wifi'})
    // It may be back by now.
    void lookAtNetwork()
    return
  }
  landEngine({status: 'paused'})
  noteEngine('paused')
  // It was turned off, and on again before it had come to rest.
  void fetchModel({auto: true})
}

/** Files of other models, and of earlier ones. */
export function sweepOldFiles(inForce: string) {
  for (const path of listModelFiles()) if (path !== inForce) removeFile(absolutePath(path))
}

/** The user's own pause: nothing but the user ends it. */
export function pauseDownload() {
  isPausedByUser = true
  hasLeftWifi = false
  running?.pause()
}

/** A start that still asks for the network goes no further, and is in nobody's way. */
function callOffStart() {
  starts.cancel()
  isStarting = false
}

/** Until the model is turned on again. */
export function holdDownload() {
  callOffStart()
  running?.pause()
}

/** Ends the download, and forgets what came of it. */
export function dropDownload() {
  isPausedByUser = false
  callOffStart()
  if (running) return running.cancel()
  const {download} = readEngineRecord()
  if (download) removeFile(absolutePath(download.path))
  writeEngineRecord({download: undefined})
  landEngine({status: 'absent', progress: null})
}

/** Mobile data costs again, whatever was allowed. */
export const forbidMobile = () => {
  allowed = undefined
}

const isRetryable = (error: string | null) =>
  error !== 'space' && !/^(mismatch|load): /.test(error ?? '')

export function onNetwork(network: Network) {
  const {spec, status, error} = getEngine()
  if (!spec) return
  if (isFreeNetwork(network)) {
    const waits =
      status === 'waiting-wifi' ||
      status === 'paused' ||
      (status === 'failed' && isRetryable(error))
    if (waits) void fetchModel({auto: true})
  } else if (running && status === 'downloading' && !isPausedByUser && !mayUseMobile(spec)) {
    hasLeftWifi = true
    noteEngine('left Wi-Fi: waiting for it')
    running.pause()
  } else if (network.isConnected && status === 'waiting-wifi' && mayUseMobile(spec)) {
    void fetchModel({auto: true})
  }
}

export const lookAtNetwork = () => readNetwork().then(onNetwork, () => {})
