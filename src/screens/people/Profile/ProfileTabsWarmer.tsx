import {useQueryClient} from '@tanstack/react-query'
import {type ReactNode, useEffect, useEffectEvent, useState} from 'react'
import type {FeedDescriptor} from '@/lib/feeds/api/descriptor'
import {RQKEY} from '@/state/feeds/queries/keys'
import {usePostFeedQuery} from '@/state/feeds/queries/query'

interface Props {
  did: string
  isMe: boolean
}

export const postsFeedOf = (did: string): FeedDescriptor => `author|${did}|posts_with_replies`
export const mediaFeedOf = (did: string): FeedDescriptor => `author|${did}|posts_and_author_threads`
export const likesFeedOf = (did: string): FeedDescriptor => `likes|${did}`

/** Asks for the first tabs' posts beside the header, before there is room to draw them. */
export const ProfileTabsWarmer = ({did, isMe}: Props) => (
  <>
    <Warm feed={postsFeedOf(did)} did={did}>
      <Warm feed={mediaFeedOf(did)} did={did} />
    </Warm>
    {isMe && <Warm feed={likesFeedOf(did)} did={did} />}
  </>
)

/** Once the first page is there, only the page that shows it needs to hear of the feed. */
function Warm({children, ...props}: {feed: FeedDescriptor; did: string; children?: ReactNode}) {
  const queryClient = useQueryClient()
  const [isDone, setDone] = useState(() => !!queryClient.getQueryData(RQKEY(props.feed)))
  return isDone ? children : <Asking {...props} onDone={() => setDone(true)} />
}

function Asking({feed, did, onDone}: {feed: FeedDescriptor; did: string; onDone: () => void}) {
  const {isPending} = usePostFeedQuery(feed, undefined, {ignoreFilterFor: did})
  const done = useEffectEvent(onDone)
  useEffect(() => {
    if (!isPending) done()
  }, [isPending])
  return null
}
