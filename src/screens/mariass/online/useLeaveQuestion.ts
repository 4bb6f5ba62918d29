import {useLingui} from '@lingui/react/macro'
import {useRef} from 'react'
import {showNotice} from '@/components/NoticeSheet'

/** Asks whoever is about to leave others alone. Nothing, when they said neither, or are being asked already. */
export function useLeaveQuestion() {
  const {t} = useLingui()
  const isAsking = useRef(false)
  return async (whom: 'players' | 'friends'): Promise<'stay' | 'leave' | undefined> => {
    if (isAsking.current) return
    isAsking.current = true
    const isMatch = whom === 'players'
    const answer = await showNotice({
      title: isMatch ? t`Leave the match?` : t`Leave the table?`,
      body: isMatch ? t`The house plays on for you.` : t`Only you can start the match here.`,
      actions: [
        {key: 'stay', label: isMatch ? t`Keep playing` : t`Stay`, tone: 'strong'},
        {key: 'leave', label: t`Leave`},
      ],
    })
    isAsking.current = false
    return answer === 'stay' || answer === 'leave' ? answer : undefined
  }
}
