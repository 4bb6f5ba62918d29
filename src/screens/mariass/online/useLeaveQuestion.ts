import {useLingui} from '@lingui/react/macro'
import {useRef} from 'react'
import {showNotice} from '@/components/NoticeSheet'
import {chipsShort} from '@/lib/games/look/hub'

/**
 * Asks whoever is about to leave others alone. Nothing, when they said neither, or are being asked already.
 * `stake`: the chips that they have put in for this match, where that is known.
 */
export function useLeaveQuestion() {
  const {t, i18n} = useLingui()
  const isAsking = useRef(false)
  return async (
    whom: 'players' | 'friends',
    stake?: number,
  ): Promise<'stay' | 'leave' | undefined> => {
    if (isAsking.current) return
    isAsking.current = true
    const isMatch = whom === 'players'
    const chips = chipsShort(stake ?? 0, i18n.locale)
    const lost =
      stake === undefined
        ? t`Chips that you have put in stay in the pot.`
        : stake > 0 && t`Your ${chips} chips stay in the pot.`
    const costs = lost ? ` ${lost}` : ''
    const answer = await showNotice({
      title: isMatch ? t`Leave the match?` : t`Leave the table?`,
      body: isMatch
        ? t`The house plays on for you.` + costs
        : t`Only you can start the match here.`,
      actions: [
        {key: 'stay', label: isMatch ? t`Keep playing` : t`Stay`, tone: 'strong'},
        {key: 'leave', label: t`Leave`},
      ],
    })
    isAsking.current = false
    return answer === 'stay' || answer === 'leave' ? answer : undefined
  }
}
