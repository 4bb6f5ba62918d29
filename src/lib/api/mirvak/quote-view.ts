import type {RecordView} from '@/atproto/lexicon/embed'
import type {PostView} from '@/atproto/lexicon/feed'

/** A post as another post shows it that quotes it. */
export function createEmbedRecordView({post}: {post: PostView}): RecordView {
  const {uri, cid, author, record, embed, labels, indexedAt} = post
  const {replyCount, repostCount, likeCount, quoteCount} = post
  return {
    $type: 'app.zudi.embed.record#view',
    record: {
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
    },
  }
}
