import type {MessageDescriptor} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useReading} from '@/components/kit/reading'
import type {NotificationItem, NotificationItemType} from '@/lib/notifications/group'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {isolated} from '@/lib/strings/text'
import type {NotificationAuthor} from './authors'

type Tell = (who: string, count: number) => MessageDescriptor

/** What was done, by one or by several: some languages tell the two apart. */
const TOLD: Record<Exclude<NotificationItemType, 'unknown'>, Tell> = {
  'post-like': (who, people) =>
    msg`${plural(people, {one: `${who} liked your post`, other: `${who} liked your post`})}`,
  'like-via-repost': (who, people) =>
    msg`${plural(people, {one: `${who} liked your repost`, other: `${who} liked your repost`})}`,
  'feedgen-like': (who, people) =>
    msg`${plural(people, {one: `${who} liked your feed`, other: `${who} liked your feed`})}`,
  repost: (who, people) =>
    msg`${plural(people, {one: `${who} reposted your post`, other: `${who} reposted your post`})}`,
  'repost-via-repost': (who, people) =>
    msg`${plural(people, {one: `${who} reposted your repost`, other: `${who} reposted your repost`})}`,
  follow: (who, people) =>
    msg`${plural(people, {one: `${who} followed you`, other: `${who} followed you`})}`,
  'subscribed-post': (who, posts) =>
    msg`${plural(posts, {one: `${who} posted`, other: `New posts from ${who}`})}`,
  mention: who => msg`${who} mentioned you`,
  reply: who => msg`${who} replied to you`,
  quote: who => msg`${who} quoted you`,
  'starterpack-joined': who => msg`${who} joined with your starter pack`,
  verified: who => msg`${who} verified you`,
  unverified: who => msg`${who} no longer verifies you`,
  'contact-match': who => msg`${who} from your contacts is here`,
}

const followedBack: Tell = who => msg`${who} followed you back`

/** Stands for the people until the sentence is put together: languages place them differently. */
const WHO = '\u2063'
/** What a row tells, with the people apart, so that they can stand out. */
export function useSentence(item: NotificationItem, authors: NotificationAuthor[]) {
  const {type, notification, additional = []} = item
  const {t} = useLingui()
  const {either} = useReading()
  const people = authors.length
  const [{profile, moderation}] = authors
  const name = isolated(createSanitizedDisplayName(profile, true, moderation.ui('displayName')))
  const others = people - 1
  const who = others ? t`${name} and ${plural(others, {one: '# other', other: '# others'})}` : name
  if (type === 'unknown') return {before: '', who, after: ''}
  const count = type === 'subscribed-post' ? 1 + additional.length : people
  const isAnswer = type === 'follow' && !others && notification.author.viewer?.following
  const tell = isAnswer ? followedBack : TOLD[type]
  const [before, after = ''] = t(tell(WHO, count)).split(WHO)
  return {before: either('\u200E', '\u200F') + before, who, after}
}
