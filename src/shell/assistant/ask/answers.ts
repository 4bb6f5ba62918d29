import {searchFor} from '@/shell/spine/field/submit'
import {keepToSearch} from '@/state/assistant/consent'
import {type AskWindow, askMirvak, askWindow} from '@/state/assistant/quick-ask'
import {answerThought, askThought, backAsk, getAsk, onAnswerEnd} from '@/state/assistant/threads'

type Place = ReturnType<AskWindow['askThought']>

/** Where the next answer goes, if its question stands in the thread already. */
let ready: Place | undefined

const ownWindow: AskWindow = {
  isOpen: () => ready !== undefined || getAsk().open,
  askThought: words => ready ?? askThought(words),
  answerThought,
  onClose: onAnswerEnd,
  onDeclined(words) {
    keepToSearch()
    backAsk()
    searchFor(words)
  },
}
askWindow.fill(() => ownWindow)

export function answerInto(place: Place, words: string, fallback: string) {
  ready = place
  // Its place is taken before the first wait.
  void askMirvak(words, fallback)
  ready = undefined
}
