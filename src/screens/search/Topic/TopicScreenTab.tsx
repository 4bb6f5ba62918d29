/*
 * Turns a topic into the query of `FoundPosts`, which gets the list's ref, the order and the
 * active state unchanged.
 */
import {useLingui} from '@lingui/react/macro'
import type {Ref} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'
import {Hashtag_Stroke2_Corner0_Rounded as Hashtag} from '@/components/icons/Hashtag'
import type {ListRef} from '@/components/List/List'
import {FoundPosts} from '@/components/search/FoundPosts'
import {readTopic} from '@/lib/search/topic'
import type {SearchSort} from '@/state/search/queries/posts'

interface Props {
  /** As the route carries it. */
  topic: string
  sort: SearchSort
  active: boolean
  ref?: Ref<ListRef<PostView>>
}

/**
 * `ref` is an ordinary prop here and travels within `page`; taking it out of the spread would cut
 * the caller off from the list.
 */
export function TopicScreenTab({topic, ...page}: Props) {
  const {t} = useLingui()
  return (
    <FoundPosts
      {...page}
      query={readTopic(topic)}
      logContext="Topic"
      emptyIcon={Hashtag}
      emptyMessage={t`Nobody has posted about this yet. Come back later.`}
    />
  )
}
