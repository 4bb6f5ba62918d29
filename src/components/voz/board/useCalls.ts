import {useLingui} from '@lingui/react'
import {useEffect, useMemo, useState} from 'react'
import type {SigState} from '@/lib/voz/engine/types'
import {LONG_WORD_MS, WORD_MS} from '@/lib/voz/plan/plan'
import type {SigPlan} from '@/lib/voz/plan/types'
import type {CallWords, IsMine, KindOf, TimedWords} from '@/lib/voz/words/call'
import {wordsForCall} from '@/lib/voz/words/calls'
import {newsCallsFor} from '@/lib/voz/words/news'

interface Input {
  plan: SigPlan | undefined
  state: SigState
  names: string[]
  isMine: IsMine
  kindOf: KindOf
  owner?: number
}

/** What the table calls out, in its moment. A later call takes the place of the one before. */
export function useCalls({plan, state, names, isMine, kindOf, owner}: Input) {
  const {i18n} = useLingui()
  const timed = useMemo((): TimedWords[] => {
    if (!plan) return []
    const translate = i18n._.bind(i18n)
    const calls = plan.calls.flatMap(call => {
      const words = wordsForCall(call, state, translate, isMine, kindOf, owner)
      return words ? [{delay: call.delay, words}] : []
    })
    return [...calls, ...newsCallsFor(plan.news, state, names, translate, isMine, plan.deaths)]
    // The words belong to the step: what is drawn anew meanwhile says them no second time.
  }, [plan?.seq])
  const [shown, setShown] = useState<CallWords>()
  useEffect(() => {
    setShown(undefined)
    const timers = timed.flatMap(({delay, words}) => [
      setTimeout(setShown, delay, words),
      setTimeout(
        () => setShown(now => (now === words ? undefined : now)),
        delay + (words.long ? LONG_WORD_MS : WORD_MS),
      ),
    ])
    return () => timers.forEach(clearTimeout)
  }, [timed])
  return shown
}
