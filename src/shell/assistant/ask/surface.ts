/*
 * Fills the shell's ask surface while the answering code stays in a chunk of its own. A question
 * enters the thread at once, and the loaded module then writes the answer into the place kept for
 * it.
 */
import {posterOf} from '@/components/videos/video-card/measures'
import {
  answerThought,
  askThought,
  endAnswer,
  getAsk,
  isAskAnswering,
  openAsk,
} from '@/state/assistant/threads'
import {openWorkAsked} from '@/state/rides/drive/asked'
import {type AskSurface, askSurface} from '@/state/shell/spine/claims'

const loadAnswers = () => import('./answers')

// The question stands in the thread before the assistant's code is there.
function ask(words: string, fallback: string): boolean {
  // One answer at a time: words that come while one is running are turned away.
  if (isAskAnswering()) return false
  if (openWorkAsked(words)) return true
  // What another screen's ask waits for gives way.
  endAnswer()
  const place = askThought(words)
  const {answer} = place
  if (!answer) return false
  // If the import fails, the waiting answer gets the fallback text and is marked as failed, so it
  // doesn't wait for ever.
  loadAnswers().then(
    ({answerInto}) => answerInto(place, words, fallback),
    () => answerThought(answer, fallback, {failed: true}),
  )
  return true
}

export const surface: AskSurface = {
  isOpen: () => getAsk().open,
  open(post) {
    // Starts the load early. A failure is dropped here, because `ask` deals with its own.
    loadAnswers().catch(() => undefined)
    openAsk(post && {kind: 'clip', post, thumbUri: posterOf(post) ?? ''})
  },
  ask,
}

askSurface.fill(() => surface)
