import {expect, test} from 'vitest'
import {combinedInbox, NO_INBOX} from './inbox'
import {tabFlagsOf} from './tab-state'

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

test('whoever is at no tab that counts is at home', () => {
  const at = (name: string) => {
    const flags = tabFlagsOf({index: 0, routes: [{name, key: name}]} as never)
    return Object.entries(flags).flatMap(([flag, holds]) => (holds ? flag : []))
  }
  expect(at('MarketTab')).toEqual(['isAtMarket'])
  expect(at('AITab')).toEqual(['isAtHome'])
  expect(at('Bookmarks')).toEqual(['isAtHome', 'isAtBookmarks'])
})
