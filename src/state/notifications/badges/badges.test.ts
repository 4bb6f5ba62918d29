import {expect, test} from 'vitest'
import {combinedInbox, NO_INBOX} from './inbox'

test('one badge adds up notifications and chats', () => {
  const quiet = {social: '', own: 0, networkChat: {count: 0, hasNew: true}, conversations: []}
  expect(combinedInbox(quiet)).toEqual({...NO_INBOX, hasNew: true})
  const busy = {
    social: '30+',
    own: 5,
    networkChat: {count: 2, hasNew: false},
    conversations: [{unreadCount: 1}, {}, {unreadCount: 3}],
  }
  expect(combinedInbox(busy)).toEqual({count: 41, numUnread: '41', hasNew: false})
  expect(combinedInbox({...busy, own: 114}).numUnread).toBe('99+')
})
