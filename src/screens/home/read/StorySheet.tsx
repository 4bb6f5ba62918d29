/*
 * Shows the items of one news story in a sheet that opens while a story is given and closes when
 * it becomes undefined. The sheet renders a row per item and hands the pressed item to onOpen.
 * Closing is the parent's part: onClose asks for it, and the parent then drops the story.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {MirvakSheet, SheetScroll, useSheetTitle} from '@/components/MirvakSheet'
import type {NewsItem} from '@/state/home/queries/news/news'
import type {NewsStory} from '@/state/home/useNewsStories'
import {NewsRow} from './rows'

interface Props {
  story?: NewsStory
  onClose: () => void
  onOpen: (item: NewsItem) => void
}

/** What each newsroom tells of one story. */
export function StorySheet({story, onClose, onOpen}: Props) {
  const {t} = useLingui()
  // It keeps its words while it leaves.
  const [last, setLast] = useState(story)
  // Setting state while rendering makes React render again at once, and the comparison ends that
  // loop. When story turns undefined, last still holds the old one.
  if (story && story !== last) setLast(story)
  const shown = story ?? last
  return (
    <MirvakSheet
      open={story !== undefined}
      label={t`The story`}
      onClose={onClose}
      testID="storySheet"
    >
      {shown && <Reports items={shown.items} onOpen={onOpen} />}
    </MirvakSheet>
  )
}

function Reports({items, onOpen}: {items: readonly NewsItem[]; onOpen: Props['onOpen']}) {
  const {t} = useLingui()
  useSheetTitle(t`The story`)
  return (
    <SheetScroll fit>
      {items.map(item => (
        <NewsRow
          key={item.uri}
          testID="newsReport"
          items={[item]}
          who={item.name}
          at={item.at}
          headline={item.headline}
          hint={item.link ? t`Opens the article` : t`Opens the post`}
          onPress={() => onOpen(item)}
        />
      ))}
    </SheetScroll>
  )
}
