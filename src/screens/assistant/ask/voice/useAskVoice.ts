import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {useStore} from '@/base/store'
import * as Toast from '@/components/Toast'
import {type AskComposer, setAskListening, useAskComposer} from '@/state/assistant/ask/composer'
import type {Talk} from '@/state/assistant/talk/talk'
import {createVoiceLoop} from '@/state/assistant/talk/voice-loop'
import {voiceAvailable} from '@/state/assistant/voice/listen'
import {useSpineSearch} from '@/state/search/search'
import {useIsInSight} from '@/state/shell/in-sight'

/** Lets people speak with the Ask screen, in the mode that its field is in. */
export function useAskVoice(talk: Talk, isFocused: boolean) {
  const {t} = useLingui()
  const {listening} = useAskComposer()
  const {thread, work, loading, number} = useStore(talk.store)
  const {streaming} = useStore(talk.answer.store)
  const [loop] = useState(() => createVoiceLoop(talk))
  const isFieldOpen = useSpineSearch(({open}) => open)
  const isInSight = useIsInSight() && !isFieldOpen

  const turn = useEffectEvent((mode: AskComposer['listening']) => {
    if (!mode || voiceAvailable()) return loop.turn(mode)
    Toast.show(t`This phone can’t listen. Type it here.`)
    setAskListening(null)
  })
  useEffect(() => turn(listening), [listening])
  // Each of them tells that the conversation has moved.
  useEffect(() => void loop.follow(), [loop, thread, work, loading, number, streaming])
  useEffect(() => loop.look(isInSight), [loop, isInSight])
  useEffect(() => {
    if (!isFocused && listening) setAskListening(null)
  }, [isFocused, listening])
  useEffect(
    () => () => {
      loop.turn(null)
      setAskListening(null)
    },
    [loop],
  )
}
