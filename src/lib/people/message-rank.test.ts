import {expect, test} from 'vitest'

globalThis.__MIRVAK_SETTINGS__ = {
  ...globalThis.__MIRVAK_SETTINGS__,
  HANDLE_SUFFIX: '.own.test',
}
const {byMessageRank, messageRank} = await import('./message-rank')

const person = (handle: string, allowIncoming?: string, followedBy?: string) => ({
  handle,
  associated: allowIncoming ? {chat: {allowIncoming}} : undefined,
  viewer: {followedBy},
})

test('own people come first, and those who take messages', () => {
  const people = [
    person('closed.other.test', 'none'),
    person('open.other.test'),
    person('following.own.test', 'following'),
    person('friend.OWN.test', 'following', 'at://x'),
  ]
  expect(people.map(messageRank)).toEqual([0, 1, 2, 3])
  expect(byMessageRank(people).map(({handle}) => handle.split('.')[0])).toEqual([
    'friend',
    'following',
    'open',
    'closed',
  ])
})
