import {NavigationContext} from '@react-navigation/native'
import {useContext, useEffect, useEffectEvent, useState} from 'react'
import {onAppStateChange} from '@/platform/app-state'
import {useSession} from '@/state/session'
import {type Draft, keepDraft, readDraft, writeDraft} from './drafts'

/** What was typed last is safe before the phone may end the app. */
export function useSafeDrafts() {
  useEffect(() => onAppStateChange(writeDraft).remove, [])
}

/**
 * What was written and chosen in a conversation, and not sent. The page begins with `draft` and hands every change to
 * `keep`; what is emptied there is sent, or not wanted any more.
 */
export function useMessageDraft(convoId: string): {
  draft: Draft
  keep: (change: Partial<Draft>) => void
} {
  const did = useSession().currentAccount?.did ?? ''
  const [opened, setOpened] = useState(() => ({convoId, draft: readDraft(did, convoId)}))
  // The page stands before it is known which conversation it has.
  if (opened.convoId !== convoId) setOpened({convoId, draft: readDraft(did, convoId)})
  useEffect(() => writeDraft, [did, convoId])
  return {
    draft: opened.draft,
    keep(change) {
      if (convoId) keepDraft(did, convoId, change)
    },
  }
}

/** The same chat may have been open above the page: `show` gets the draft as it is when the page is in front again. */
export function useDraftAgain(convoId: string, show: (draft: Draft) => void) {
  const did = useSession().currentAccount?.did ?? ''
  const navigation = useContext(NavigationContext)
  const readAgain = useEffectEvent(() => {
    if (convoId) show(readDraft(did, convoId))
  })
  useEffect(() => navigation?.addListener('focus', () => readAgain()), [navigation])
}
