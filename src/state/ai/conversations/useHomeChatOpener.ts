import {useEffect} from 'react'
import {setHomeChatAbout} from '@/state/ask/home-chat'
import {setHomeChatTitle} from '@/state/ask/home-chat-title'

/** With the end of the asking, the conversation on Home has no title and no subject any more. */
export function useHomeChatOpener({asking}: {asking: boolean}) {
  useEffect(() => {
    if (!asking) return
    return () => {
      setHomeChatTitle('')
      setHomeChatAbout(null)
    }
  }, [asking])
}
