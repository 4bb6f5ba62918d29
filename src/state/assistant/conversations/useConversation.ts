import {useRef, useState} from 'react'
import {conversationTitle} from '@/lib/assistant/api/conversations'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {getHomeChatTitle, setHomeChatTitle} from '@/state/assistant/ask/home-chat-title'
import {type KeptConversation, keptConversation} from './keep'
import {useAnswer} from './useAnswer'

export interface ThreadTurn {
  /** "search" for results that the thread also shows. */
  role: 'user' | 'assistant' | 'search'
  text: string
  cards?: AnswerCard[]
  /** No answer came; "again" where another try can help. */
  failed?: 'again' | 'later'
}

/** The conversation on Home. Every turn of it is kept on the backend. */
export function useConversation() {
  const [thread, setThread] = useState<ThreadTurn[]>([])
  const [talking, setTalking] = useState(false)
  const chat = useAnswer()
  const kept = useRef<KeptConversation | null>(null)

  const keep: KeptConversation['keep'] = (title, role, content, cards) => {
    if (!kept.current && !getHomeChatTitle()) setHomeChatTitle(conversationTitle(title))
    const conversation = kept.current ?? keptConversation()
    kept.current = conversation
    return conversation.keep(title, role, content, cards)
  }
  /** The next words begin another conversation, and what this one still waits for is dropped. */
  const clear = () => {
    chat.abort()
    chat.reset()
    kept.current = null
    setHomeChatTitle('')
    setThread([])
    setTalking(false)
  }
  return {thread, setThread, talking, setTalking, chat, keep, kept, clear}
}

export type Conversation = ReturnType<typeof useConversation>
