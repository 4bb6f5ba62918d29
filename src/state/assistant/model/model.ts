import {getCurrentState, onAppStateChange} from '@/platform/app-state'
import {onMemoryWarning} from '@/platform/app-state-source'
import {runtime} from '@/platform/language-model'
import {onNetworkChange} from '@/platform/network'
import {readEngineRecord, writeEngineRecord} from '../engine-record'
import {
  dropDownload,
  fetchModel,
  forbidMobile,
  holdDownload,
  isFetching,
  lookAtNetwork,
  onNetwork,
  sweepOldFiles,
} from './fetching'
import {absolutePath, fileBytes, removeFile} from './files'
import {load, releaseModel, untilIdle} from './loading'
import {BUILT_IN_MODELS, fetchManifest, keptManifest, keyOf, modelForTier} from './manifest'
import {getEngine, noteEngine, setEngine} from './state'
import {deviceTier, lighterTier} from './tier'

let hasStarted = false
let models = BUILT_IN_MODELS
/** Somebody told which models there are. */
let isListed = false

/** Finds out, once, what this phone can answer by itself, and has it fetch the model for that. */
export function ensureStarted() {
  if (hasStarted) return
  hasStarted = true
  const {wifiOnly = true} = readEngineRecord()
  setEngine({wifiOnly, report: deviceTier()})
  const kept = keptManifest()
  if (kept) models = kept
  settle()
  void readModels()
  onAppStateChange(state => {
    if (state === 'background') void releaseModel(() => getCurrentState() === 'background')
    else if (state === 'active') void lookAtNetwork()
  })
  onMemoryWarning(() => {
    noteEngine('memory warning')
    void releaseModel()
  })
  onNetworkChange(network => {
    if (!isListed) void readModels()
    onNetwork(network)
  })
}

async function readModels() {
  // A phone without the memory needs no list.
  if (!getEngine().tier) return
  try {
    models = await fetchManifest()
    isListed = true
    settle()
  } catch {
    // The next network may do better.
  }
}

const isBusy = () =>
  isFetching() ||
  getEngine().busy ||
  ['downloading', 'verifying', 'loading'].includes(getEngine().status)

/** Brings the state in line with what this phone should have, and has. */
function settle() {
  const {off, tierOverride, installed, download, declined} = readEngineRecord()
  const tier = tierOverride ?? getEngine().report?.tier ?? null
  if (off) return setEngine({status: 'off', tier, spec: null})
  if (!tier) return setEngine({status: 'unsupported', tier, spec: null})
  const spec = modelForTier(models, tier)
  setEngine({tier, spec})
  if (!spec) {
    if (!isListed) return setEngine({status: 'absent'})
    return setEngine({status: 'unsupported', error: 'no model for this tier'})
  }
  if (!runtime().available) return setEngine({status: 'needs-update'})
  if (isBusy()) return
  if (installed && keyOf(installed) === keyOf(spec)) {
    if (fileBytes(absolutePath(installed.path)) === installed.bytes) {
      setEngine({status: 'ready', installed, error: null})
      return sweepOldFiles(installed.path)
    }
    noteEngine('installed file missing or wrong size; forgetting it')
    writeEngineRecord({installed: undefined})
  }
  // An earlier one may still be in memory, and would go on answering.
  void releaseModel()
  setEngine({installed: null, error: null})
  if (download && keyOf(download) === keyOf(spec)) {
    const {progress} = getEngine()
    setEngine({status: 'paused', progress: progress ?? {bytes: 0, total: download.bytes}})
  } else setEngine({status: 'absent', progress: null})
  if (declined !== keyOf(spec)) void fetchModel({auto: true})
}

/** The model, loaded for an answer. */
export const ensureLoaded = () => load(giveUp)

/** A model that can't be loaded is fetched once more. After that, this phone gets a lighter one, or none. */
function giveUp(message: string) {
  setEngine({status: 'failed', error: `load: ${message}`})
  noteEngine(`load failed: ${message}`)
  const {spec, tier} = getEngine()
  const wasBroken = !!spec && readEngineRecord().broken === keyOf(spec)
  forget()
  if (!wasBroken) return writeEngineRecord({broken: spec ? keyOf(spec) : undefined})
  const lighter = lighterTier(tier)
  writeEngineRecord({broken: undefined, ...(lighter ? {tierOverride: lighter} : {off: true})})
  settle()
}

function forget() {
  void releaseModel()
  const {installed} = readEngineRecord()
  if (installed) removeFile(absolutePath(installed.path))
  writeEngineRecord({installed: undefined})
  dropDownload()
  setEngine({installed: null, error: null})
  noteEngine('model removed')
}

/** The user's own start, or the engine's. It goes on where it stopped. */
export async function startDownload(options?: Parameters<typeof fetchModel>[0]) {
  ensureStarted()
  await fetchModel(options)
}

/** What the user doesn't want is not fetched again unasked. */
function decline() {
  const {spec} = getEngine()
  if (spec) writeEngineRecord({declined: keyOf(spec)})
}

export function cancelDownload() {
  if (getEngine().status === 'ready') return
  decline()
  dropDownload()
}

export function removeModel() {
  decline()
  forget()
}

export function setOff(off: boolean) {
  writeEngineRecord({off: off || undefined})
  if (!off) return void untilIdle().then(settle)
  holdDownload()
  void releaseModel(() => !!readEngineRecord().off)
  settle()
}

export function setWifiOnly(wifiOnly: boolean) {
  writeEngineRecord({wifiOnly})
  setEngine({wifiOnly})
  if (wifiOnly) forbidMobile()
  void lookAtNetwork()
}
