import {type PropsWithChildren, useEffect, useState} from 'react'
import {onAppStateChange} from '@/platform/app-state'
import {useSession} from '@/state/session'
import {keepDraft, readDraft, writeDraft} from './drafts'

/** What was typed last is safe before the phone may end the app. */
export function MessageDraftsProvider({children}: PropsWithChildren) {
  useEffect(() => onAppStateChange(writeDraft).remove, [])
  return children
}

/**
 * What was written in a conversation and not sent. The field begins with `draft` and hands every change
 * to `keep`; the empty text ends it.
 */
export function useMessageDraft(convoId: string): {draft: string; keep: (text: string) => void} {
  const did = useSession().currentAccount?.did ?? ''
  const [draft] = useState(() => readDraft(did, convoId))
  useEffect(() => writeDraft, [did, convoId])
  return {draft, keep: text => keepDraft(did, convoId, text)}
}
