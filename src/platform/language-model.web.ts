/*
 * Plays a language model as `preview.model` describes it: its words, its pace, its failure to
 * load. `loadModel` wraps a fake context with `toHandle` and notes the handle in `loaded`; its
 * release takes it out again, and `releaseAll` releases those still noted.
 */
import {pause} from '@/base/pause'
import {type ModelContext, type ModelHandle, toHandle} from './model-runtime'
import {type PreviewModel, preview} from './preview'

export const runtime = (): {available: boolean; reason?: 'needs-update'} =>
  preview.model ? {available: true} : {available: false, reason: 'needs-update'}

const loaded = new Set<ModelHandle>()

/** Says the words that it was given, one after the other, until it is stopped. */
function fakeContext(model: PreviewModel): ModelContext {
  let isStopped = false
  return {
    gpu: false,
    async completion({n_predict}, onToken) {
      isStopped = false
      const begun = Date.now()
      // Each token keeps the blanks before it, so joining the tokens gives the text back with its
      // spaces.
      const words = (model.says ?? 'I am a model on this phone.').match(/\s*\S+/g) ?? []
      const said: string[] = []
      for (const token of words.slice(0, n_predict)) {
        await pause(model.msEach ?? 20)
        // Looked at after the pause, so a stop that comes meanwhile drops the word that was due.
        if (isStopped) break
        said.push(token)
        onToken?.({token})
      }
      return {
        content: said.join(''),
        tokens_predicted: said.length,
        timings: {predicted_per_second: (said.length * 1000) / Math.max(1, Date.now() - begun)},
        stopped_limit: words.length > n_predict,
      }
    },
    async stopCompletion() {
      isStopped = true
    },
    async release() {},
  }
}

export async function loadModel(_path: string, _ctx: number): Promise<ModelHandle> {
  const {model} = preview
  if (!model) throw new Error('needs-update')
  // Counted before the load can fail, so a broken model's attempts count as well.
  model.loads = (model.loads ?? 0) + 1
  await pause(model.loadMs ?? 50)
  if (model.isBroken) throw new Error('not a model')
  const handle = toHandle(fakeContext(model))
  // `own`, not `handle`, goes into the set, and its `release` must delete that very object.
  const own = {
    ...handle,
    async release() {
      loaded.delete(own)
      await handle.release()
    },
  }
  loaded.add(own)
  return own
}

/** For a phone that is short of memory; the app gives each model back by itself. */
export async function releaseAll(): Promise<void> {
  // Copied into an array first, since each release takes its handle out of the set.
  await Promise.all([...loaded].map(handle => handle.release()))
}
