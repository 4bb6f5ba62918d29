import type {ReactNode} from 'react'
import {
  type FeedFeedback,
  FeedFeedbackProvider,
  useFeedFeedbackContext,
} from '@/state/feeds/feed-feedback/feed-feedback'

interface Props {
  feedback: FeedFeedback | undefined
  children: ReactNode
}

/** An island stands outside of the feed that it was opened from, but belongs to it. */
export function WithFeedFeedback({feedback, children}: Props) {
  const none = useFeedFeedbackContext()
  return <FeedFeedbackProvider value={feedback ?? none}>{children}</FeedFeedbackProvider>
}
