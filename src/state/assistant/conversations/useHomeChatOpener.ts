import {useEffect} from 'react'
import {setHomeChatTitle} from '@/state/assistant/ask/home-chat-title'

/** With the end of the asking, the conversation on Home has no title any more. */
export function useHomeChatOpener({asking}: {asking: boolean}) {
  useEffect(() => (asking ? () => setHomeChatTitle('') : undefined), [asking])
}
