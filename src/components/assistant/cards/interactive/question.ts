import {playSelection} from '@/platform/haptics'
import {useHapticsDisabled} from '@/state/preferences'

type AnswerHandler = (label: string) => void

let answers: AnswerHandler | null = null

/** Who sends the answers on to questions that the assistant asks. There is one at a time. */
export const setVornQuestionAnswerHandler = (handler: AnswerHandler | null) => {
  answers = handler
}

export const answerVornQuestion = (label: string) => answers?.(label)

export function useVornQuestionHaptic() {
  const isOff = useHapticsDisabled()
  return () => {
    if (!isOff) playSelection()
  }
}
