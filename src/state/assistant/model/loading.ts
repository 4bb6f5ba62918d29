import {getCurrentState} from '@/platform/app-state'
import {loadModel} from '@/platform/language-model'
import type {ModelHandle} from '@/platform/model-runtime'
import {StoppedError} from '../engine/stopped'
import {absolutePath} from './files'
import {getEngine, noteEngine, onEngineChange, setEngine} from './state'

let handle: ModelHandle | undefined
let loading: Promise<ModelHandle> | undefined
let releasing = Promise.resolve()

/** The model in memory. Whoever asks while it is loaded waits for the same. */
export async function load(onBroken: (message: string) => void): Promise<ModelHandle> {
  if (handle) return handle
  loading ??= begin(onBroken).finally(() => {
    loading = undefined
  })
  return loading
}

async function begin(onBroken: (message: string) => void) {
  const {spec, installed} = getEngine()
  if (!spec || !installed) throw new Error('not installed')
  setEngine({status: 'loading'})
  // Two at once could be more than the phone has room for.
  await releasing
  const begun = Date.now()
  const loaded = await loadModel(absolutePath(installed.path), spec.ctx).catch((error: unknown) => {
    onBroken(error instanceof Error ? error.message : String(error))
    throw error
  })
  const {status, installed: now} = getEngine()
  const isWanted = status === 'loading' && now === installed
  if (!isWanted || getCurrentState() === 'background') {
    await loaded.release().catch(() => {})
    if (isWanted) setEngine({status: 'ready', loaded: false})
    throw new StoppedError()
  }
  handle = loaded
  setEngine({status: 'ready', loaded: true, gpu: loaded.gpu, error: null})
  noteEngine(`loaded in ${Date.now() - begun}ms (${loaded.gpu ? 'gpu' : 'cpu'})`)
  return loaded
}

/** Nothing is being written on this phone any more. */
export const untilIdle = () =>
  new Promise<void>(resolve => {
    if (!getEngine().busy) return resolve()
    const stop = onEngineChange(({busy}) => {
      if (busy) return
      stop()
      resolve()
    })
  })

/** Gives back the model's memory as soon as an answer that is being written has ended. */
export async function releaseModel(isWanted = () => true) {
  await untilIdle()
  const old = handle
  if (!old || !isWanted()) return
  handle = undefined
  setEngine({loaded: false})
  releasing = old.release().catch(() => {})
  await releasing
}
