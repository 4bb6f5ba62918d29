import {type ModelHandle, runtime} from '@/platform/language-model'
import {setEngine} from './state'

let hasStarted = false

/** Finds out, once, what this phone can answer by itself. */
export function ensureStarted() {
  if (hasStarted) return
  hasStarted = true
  if (!runtime().available) setEngine({status: 'needs-update'})
}

/** The model, loaded for an answer. */
export async function ensureLoaded(): Promise<ModelHandle> {
  throw new Error('not installed')
}
