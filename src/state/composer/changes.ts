import {type ComposerAction, composerReducer} from './state'
import {begunAnew, getWritten, write} from './written'

/** Does this to what is written under a key; nothing once that is gone. */
export function act(at: string, action: ComposerAction) {
  const written = getWritten(at)
  if (!written) return
  const state = composerReducer(written.state, action)
  if (state !== written.state) write(at, begunAnew(written, {...written, state}))
}
