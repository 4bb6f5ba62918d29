import {useEffect, useEffectEvent, useRef, useState} from 'react'
import type {ListRef} from '@/components/List/List'
import {useOpenLink} from '@/components/open-link/useOpenLink'
import {useOpenPost} from '@/components/posts/open-post'
import type {RoomPageProps} from '@/screens/home/pages'
import type {NewsItem} from '@/state/home/queries/news/news'
import {type NewsStory, useNewsStories} from '@/state/home/useNewsStories'
import {useLibraryPicksQuery} from '@/state/library/queries/picks'
import {useReadingProgressQuery} from '@/state/library/queries/progress'
import {useSession} from '@/state/session'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {listenSoftReset} from '@/state/shell/navigation/events'
import {useIsInFront} from '@/state/shell/navigation/in-front'
import {LibraryDoor} from './LibraryDoor'
import {NewsPlace} from './NewsPlace'
import {StorySheet} from './StorySheet'

/** Home's room for reading. */
export default function ReadPage({active, headerHeight}: RoomPageProps) {
  const isInFront = useIsInFront() && active
  const openLink = useOpenLink()
  const openPost = useOpenPost()
  const {stories, refetch} = useNewsStories(false)
  const {hasSession} = useSession()
  const picks = useLibraryPicksQuery()
  const progress = useReadingProgressQuery(hasSession)
  const refetchDoor = async () => {
    const asked = [picks.refetch(), ...(hasSession ? [progress.refetch()] : [])]
    return {error: (await Promise.all(asked)).find(({error}) => error)?.error}
  }
  const [opened, setOpened] = useState<NewsStory>()
  const list = useRef<ListRef<NewsStory>>(null)
  const startOver = useEffectEvent(() => {
    void list.current?.scrollToOffset({offset: 0, animated: true})
    void refetch()
    void refetchDoor()
  })
  useEffect(() => (isInFront ? listenSoftReset(() => startOver()) : undefined), [isInFront])

  const open = ({link, post}: NewsItem) => {
    setOpened(undefined)
    if (link) void openLink(link)
    else openPost(post)
  }
  const onStory = (key: string) => {
    const story = stories.find(one => one.key === key)
    if (story?.items.length === 1) open(story.lead)
    else setOpened(story)
  }
  const bottom = useBottomBarOffset(24)
  return (
    <>
      <NewsPlace
        ref={list}
        isLive={isInFront}
        above={<LibraryDoor />}
        onPull={refetchDoor}
        onStory={onStory}
        headerOffset={headerHeight}
        contentContainerStyle={{paddingBottom: bottom}}
      />
      <StorySheet story={opened} onClose={() => setOpened(undefined)} onOpen={open} />
    </>
  )
}
