import {useLingui} from '@lingui/react/macro'
import {useRef} from 'react'
import {showNotice} from '@/components/NoticeSheet'

interface Question {
  title?: string
  body: string
  /** What the way out says. */
  leave?: string
}

/** The way out of a match. One that runs is not left by a slip of the finger. */
export function useAskToLeave(isFree: boolean, question: Question, go: () => void) {
  const {t} = useLingui()
  const isAsking = useRef(false)
  return async () => {
    if (isFree) return go()
    if (isAsking.current) return
    isAsking.current = true
    const {title = t`Leave the match?`, body, leave = t`Leave`} = question
    const answer = await showNotice({
      title,
      body,
      actions: [
        {key: 'stay', label: t`Stay`, tone: 'strong'},
        {key: 'leave', label: leave},
      ],
    })
    isAsking.current = false
    if (answer === 'leave') go()
  }
}
