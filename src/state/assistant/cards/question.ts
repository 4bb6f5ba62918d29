import {useEffect} from 'react'
import {useStable} from '@/base/useStable'
import {playSelection} from '@/platform/haptics'
import {useHapticsDisabled} from '@/state/preferences'

type AnswerHandler = (label: string) => void

let answers: AnswerHandler | null = null

/** Who sends the answers on to questions that the assistant asks. There is one at a time. */
export const setVornQuestionAnswerHandler = (handler: AnswerHandler | null) => {
  answers = handler
}

export const answerVornQuestion = (label: string) => answers?.(label)

const inFront: AnswerHandler[] = []

/** Sends the answers on while the caller is in front; whoever lies below it has them back afterwards. */
export function useAssistantQuestionAnswers(handler: AnswerHandler, isInFront = true) {
  const answer = useStable(handler)
  useEffect(() => {
    if (!isInFront) return
    inFront.push(answer)
    setVornQuestionAnswerHandler(answer)
    return () => {
      inFront.splice(inFront.indexOf(answer), 1)
      setVornQuestionAnswerHandler(inFront.at(-1) ?? null)
    }
  }, [answer, isInFront])
}

export function useVornQuestionHaptic() {
  const isOff = useHapticsDisabled()
  return () => {
    if (!isOff) playSelection()
  }
}
