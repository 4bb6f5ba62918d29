import {TurboModuleRegistry} from 'react-native'
import {readHardware} from './hardware'
import {type ModelHandle, toHandle} from './model-runtime'

let isPresent: boolean | undefined

const hasNativeModule = () => {
  try {
    // On a 32-bit phone the module is there, and has no library to run.
    return readHardware().is64Bit && TurboModuleRegistry.get('RNLlama') != null
  } catch {
    return false
  }
}

/** Whether this build can run a language model. */
export function runtime(): {available: boolean; reason?: 'needs-update'} {
  isPresent ??= hasNativeModule()
  return isPresent ? {available: true} : {available: false, reason: 'needs-update'}
}

/** Loads a model's file into the phone's memory. */
export async function loadModel(path: string, ctx: number): Promise<ModelHandle> {
  if (!runtime().available) throw new Error('needs-update')
  const {initLlama} = await import('llama.rn')
  const context = await initLlama({
    model: path,
    n_ctx: ctx,
    n_gpu_layers: 99,
    use_mlock: false,
    n_batch: 256,
  })
  return toHandle(context)
}

/**
 * Gives back the memory of every model. For a phone that is short of memory; the app gives each model back
 * by itself.
 */
export async function releaseAll(): Promise<void> {
  if (!runtime().available) return
  const {releaseAllLlama} = await import('llama.rn')
  await releaseAllLlama()
}
