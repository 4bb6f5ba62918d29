/*
 * Finds the page that a row of notifications opens, and carries the addresses of its posts through
 * a route parameter. The link depends on the row's type: some lead to a record, others to the
 * author's profile. The writer and the reader of the parameter share one format, commas within an
 * encoded text, and must change together.
 */
import {parseAtUri} from '@/atproto/ids/at-uri'
import {makeProfileLink} from '@/lib/links/makers'
import type {NotificationItem} from './group'

/**
 * Without a record key the result is empty and thus falsy, which lets "subscribed-post" fall back
 * to the profile.
 */
function recordLink(uri: string | undefined, kind: 'post' | 'feed') {
  const found = parseAtUri(uri)
  return found?.rkey ? `/profile/${found.host}/${kind}/${found.rkey}` : ''
}

/** The page that a row opens; empty when it leads nowhere. */
export function linkOf({type, notification, subjectUri}: NotificationItem): string {
  const {author, uri, reasonSubject} = notification
  switch (type) {
    case 'post-like':
    case 'repost':
    case 'like-via-repost':
    case 'repost-via-repost':
      return recordLink(subjectUri, 'post')
    case 'reply':
    case 'mention':
    case 'quote':
      return recordLink(uri, 'post')
    case 'feedgen-like':
      return recordLink(subjectUri, 'feed')
    case 'subscribed-post': {
      const isPost = parseAtUri(subjectUri ?? uri)?.collection === 'app.zudi.feed.post'
      return (isPost && recordLink(subjectUri ?? uri, 'post')) || makeProfileLink(author)
    }
    case 'starterpack-joined': {
      const pack = parseAtUri(reasonSubject)
      return pack?.rkey ? `/starter-pack/${pack.host}/${pack.rkey}` : makeProfileLink(author)
    }
    case 'follow':
    case 'contact-match':
    case 'verified':
    case 'unverified':
      return makeProfileLink(author)
    case 'unknown':
      return ''
  }
}

/**
 * The row's own notification counts too, so at most 24 additional ones fit; later ones are
 * dropped.
 */
const MOST_POSTS = 25

/** For the list of what was written: its posts, as its route takes them. */
export const postsOf = ({notification, additional = []}: NotificationItem) =>
  encodeURIComponent(
    [notification, ...additional]
      .slice(0, MOST_POSTS)
      .map(({uri}) => uri)
      .join(),
  )

/** The addresses in that parameter. */
export function readPosts(posts = ''): string[] {
  let text = posts
  try {
    text = decodeURIComponent(posts)
  } catch {
    // A stray "%": it was never encoded.
  }
  // The filter also removes the single empty entry that splitting an empty text leaves.
  return text
    .split(',')
    .map(uri => uri.trim())
    .filter(uri => uri.startsWith('at://'))
}
