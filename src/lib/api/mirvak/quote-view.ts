import type {RecordView, ViewRecord} from '@/atproto/lexicon/embed'
import type {PostView} from '@/atproto/lexicon/feed'

/** A post's view in the form in which a quote shows it. */
export function createEmbedViewRecordFromPost(post: PostView): ViewRecord {
  const {uri, cid, author, record, embed, labels, indexedAt} = post
  const {replyCount, repostCount, likeCount, quoteCount} = post
  return {
    $type: 'app.zudi.embed.record#viewRecord',
    uri,
    cid,
    author,
    value: record,
    embeds: embed ? [embed] : [],
    labels,
    indexedAt,
    replyCount,
    repostCount,
    likeCount,
    quoteCount,
  }
}

/** A post as another post shows it that quotes it. */
export const createEmbedRecordView = ({post}: {post: PostView}): RecordView => ({
  $type: 'app.zudi.embed.record#view',
  record: createEmbedViewRecordFromPost(post),
})
