import type {Post, PostView} from '@/atproto/lexicon/feed'
import {readableText} from './sound-notice'

/** A post as it stands above what is written in answer to it. */
export function answeredOf({uri, cid, author, embed, record}: PostView) {
  const {langs, reply} = record as Post
  const {text} = readableText(record as Post)
  return {uri, cid, text, langs, root: reply?.root, author, embed}
}
