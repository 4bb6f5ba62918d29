import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {createStore} from '@/base/store'
import {cleanError} from '@/lib/errors/texts'
import {soundOf} from '@/state/composer/drafts/beside'
import {filmOf, withoutEmpty} from '@/state/composer/readiness'
import {composerReducer} from '@/state/composer/state'
import {getWritten, onWritten, type Written, write} from '@/state/composer/written'
import type {VideoState} from '@/state/video-editor/video-upload/state'
import {isDraftLimit, type SavedDraft, useSaveDraftMutation} from './mutations'

/** The message is written for whoever wanted to keep the draft. */
export class DraftNotSavedError extends Error {
  override name = 'DraftNotSavedError'
  /** Another draft has to go first. */
  readonly isLimit: boolean

  constructor(message: string, cause?: unknown) {
    super(message, {cause})
    this.isLimit = isDraftLimit(cause)
  }
}

interface Saving {
  /** Gives the draft's id. */
  draftId: Promise<string>
  control: AbortController
}

const saving = createStore<Readonly<Record<string, Saving>>>({})

/** Until its draft is whole, nothing of what is written under a key may change. */
export const useIsSaving = (at: string) => saving.useValue(all => at in all)

/** Ends the wait for a film, or for the network. A draft that is all but written is written. */
export const stopSaving = (at: string) => saving.get()[at]?.control.abort()

/**
 * Saves what is written under a key as a draft, with its title, sale and sound, and gives the draft's
 * id. A second call joins the first.
 */
export function useSaveWritten() {
  const {mutateAsync} = useSaveDraftMutation()

  const save = async (at: string, signal: AbortSignal) => {
    const {state, title, listing, options} = await whenCompressed(at, signal)
    const heading = title?.trim() || undefined
    const thread = withoutEmpty(state.thread, !!heading || !!listing)
    let isRecorded = false
    try {
      const {draftId} = await mutateAsync({
        composerState: {...state, thread},
        existingDraftId: state.draftId,
        beside: {title: heading, listing, sound: soundOf(options)},
        signal,
        onRecord(saved, isSure) {
          isRecorded = isSure
          remember(at, saved)
        },
      })
      const written = getWritten(at)
      if (written) {
        const saved = composerReducer(written.state, {type: 'mark_saved', draftId})
        write(at, {...written, state: saved})
      }
      return draftId
    } catch (error) {
      throw new DraftNotSavedError(explain(error, isRecorded), error)
    }
  }

  const saveWritten = (at: string): Promise<string> => {
    const known = saving.get()[at]
    if (known) return known.draftId
    const control = new AbortController()
    const draftId = save(at, control.signal).finally(() =>
      saving.set(({[at]: _, ...others}) => others),
    )
    saving.set(all => ({...all, [at]: {draftId, control}}))
    return draftId
  }
  return {saveWritten}
}

/** The next save updates this record, and takes away what this one kept. */
function remember(at: string, {draftId, localRefPaths, originalLocalRefs = new Set()}: SavedDraft) {
  const written = getWritten(at)
  if (!written) return
  const refs = new Set([...originalLocalRefs, ...localRefPaths.keys()])
  write(at, {...written, state: {...written.state, draftId, originalLocalRefs: refs}})
}

function explain(error: unknown, isRecorded: boolean) {
  if (isDraftLimit(error)) {
    return i18n._(msg`You have as many drafts as there can be. Delete one first.`)
  }
  if (isRecorded) {
    return i18n._(
      msg`The words are kept, but not every picture and video. Is there room on this phone?`,
    )
  }
  return cleanError(error)
}

const isLost = ({status, video, abortController}: VideoState) =>
  !video && (status === 'error' || abortController.signal.aborted)

/** A draft keeps the small file of a film: what is written is worth saving once that is there. */
const whenCompressed = (at: string, signal: AbortSignal) =>
  new Promise<Written>((resolve, reject) => {
    const look = () => {
      const written = getWritten(at)
      const films = written?.state.thread.posts.flatMap(post => filmOf(post) ?? []) ?? []
      if (!written || signal.aborted) reject(new DraftNotSavedError(''))
      else if (films.some(isLost)) {
        const text = msg`The video can’t be kept in a draft. Remove it, or try again.`
        reject(new DraftNotSavedError(i18n._(text)))
      } else if (films.every(({video}) => video)) resolve(written)
      else return
      stop()
    }
    const stop = onWritten(look)
    signal.addEventListener('abort', look)
    look()
  })
