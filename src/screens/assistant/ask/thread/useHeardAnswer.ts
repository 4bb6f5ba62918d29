import {useEffect, useEffectEvent, useState} from 'react'
import {plainOf} from '@/lib/assistant/markdown/spans'
import {announce} from '@/platform/accessibility'
import {getAskComposer} from '@/state/assistant/ask/composer'
import {useIsInSight} from '@/state/shell/in-sight'

/** Whoever listens hears an answer once it is whole, while its conversation is in sight. */
export function useHeardAnswer(answer: {key: string; text: string} | undefined, isStill = false) {
  const isInSight = useIsInSight()
  const [openedWith] = useState(answer?.key)
  const read = useEffectEvent(() => {
    // In a talk the assistant says it itself, and would hear a second voice as the next question.
    if (getAskComposer().listening === 'talk') return
    if (answer && answer.key !== openedWith && !isStill && isInSight) announce(plainOf(answer.text))
  })
  const answered = answer?.key
  useEffect(() => {
    if (answered) read()
  }, [answered])
}
