import type {ProfileViewBasic} from '@/atproto/lexicon/actor'

/** Who has a part in a feed's post. Absent are those whom the feed does not name. */
export interface SliceAuthors {
  author: ProfileViewBasic
  parentAuthor?: ProfileViewBasic
  grandparentAuthor?: ProfileViewBasic
  rootAuthor?: ProfileViewBasic
}

export function areSameAuthor({author, ...others}: SliceAuthors): boolean {
  const {parentAuthor, grandparentAuthor, rootAuthor} = others
  const isOther = (profile?: ProfileViewBasic) => profile && profile.did !== author.did
  return !isOther(parentAuthor) && !isOther(grandparentAuthor) && !isOther(rootAuthor)
}

/** Whether a reply means something to this reader: it stands among people whom they know. */
export function shouldDisplayReplyInFollowing(authors: SliceAuthors, userDid: string): boolean {
  const {author, parentAuthor, grandparentAuthor, rootAuthor} = authors
  const isKnown = (profile: ProfileViewBasic) =>
    profile.did === userDid || Boolean(profile.viewer?.following)
  if (!isKnown(author)) return false
  if (areSameAuthor(authors)) return true
  return [parentAuthor, grandparentAuthor, rootAuthor].some(
    other => other && other.did !== author.did && isKnown(other),
  )
}
