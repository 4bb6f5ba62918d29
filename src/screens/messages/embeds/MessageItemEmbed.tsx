import {memo} from 'react'
import type {EmbedView} from '@/atproto/lexicon/embed'
import {Embed, PostEmbedViewContext} from '@/components/posts/embeds/Embed'
import {PostBox} from './PostBox'

/** What a message of the network's chat carries: a post, in most cases. */
export const MessageItemEmbed = memo(function MessageItemEmbed({embed}: {embed: EmbedView}) {
  return (
    <PostBox>
      <Embed allowNestedQuotes embed={embed} viewContext={PostEmbedViewContext.Feed} />
    </PostBox>
  )
})
