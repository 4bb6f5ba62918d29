import {useEffect} from 'react'
import type {SentenceAction} from '@/lib/actions/action'

export interface StageProps {
  action: SentenceAction
  onSending: (isSending: boolean) => void
}

/** Tells the sentence above a stage for as long as what it says is carried out. */
export function useTellSending(isSending: boolean, onSending: StageProps['onSending']) {
  useEffect(() => {
    if (!isSending) return
    onSending(true)
    return () => onSending(false)
  }, [isSending, onSending])
}
