import type {PostView} from '@/atproto/lexicon/feed'
import type {NotificationReason} from '@/atproto/lexicon/notification'
import {mockLabel, mockNotification, mockPost, mockProfile} from '@/atproto/moderation/mock'
import type {Choices, MockAccount} from './mock-account'

/** A post of the mock account. With the target "embed" the label lies on what it quotes. */
export function mockAccountPost(author: MockAccount, {scenario, label, target}: Choices): PostView {
  const post = mockPost({
    author,
    record: {text: "This is the body of the post. It's where the text goes."},
  })
  if (scenario !== 'label') return post
  if (target === 'post') return {...post, labels: [mockLabel({val: label, uri: post.uri})]}
  if (target !== 'embed') return post
  const {
    uri,
    cid,
    author: quoted,
    record,
    indexedAt,
  } = mockPost({
    author: mockProfile({handle: 'bob.test', displayName: 'Bob Wren'}),
    record: {text: 'Quoted post'},
  })
  return {
    ...post,
    embed: {
      $type: 'app.zudi.embed.record#view',
      record: {
        $type: 'app.zudi.embed.record#viewRecord',
        uri,
        cid,
        indexedAt,
        author: quoted,
        value: record,
        labels: [mockLabel({val: label, uri})],
      },
    },
  }
}

/** The post's author quotes or follows the reader; what lies on the post lies on the notification. */
export const mockAccountNotification = (
  {author, record, labels}: PostView,
  reason: NotificationReason,
) => mockNotification({author, record, labels, reason})
