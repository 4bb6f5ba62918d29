/*
 * Checks the order of the studio's groups and the search through its pages and views, with the
 * real catalogue for the search.
 */
import {expect, test} from 'vitest'
import {FOCUSED_TITLES} from '@/state/studio/queries/focused/titles'
import {findStudioScreens, inGroupOrder, type StudioEntry} from './catalogue'

const screens: StudioEntry[] = [{key: 'one', title: {id: 'one'}}]

test('the groups of a creator come first, and none that is empty', () => {
  const keys = ['x', 'account', 'growth', 'creator', 'y']
  // "growth" would rank second but is empty, so it goes. "x" and "y" have no rank of their own and
  // keep the order they came in.
  const groups = keys.map(key => ({key, screens: key === 'growth' ? [] : screens}))
  expect(inGroupOrder(groups).map(({key}) => key)).toEqual(['creator', 'account', 'x', 'y'])
})

const find = (typed: string, more = {}) =>
  findStudioScreens({
    typed,
    // The message in the source stands for its translation, so no language has to be loaded.
    translate: ({message = ''}) => message,
    hasFocused: true,
    sells: true,
    ...more,
  }).flatMap(group => group.screens.map(({key}) => key))

test('names are found by every typed word, in the middle, too, whatever the case and accents', () => {
  expect(find('LÓW')).toContain('low-stock')
  // Both words have to be in the same name, though not next to each other.
  expect(find('low run')).toEqual(['low-stock'])
  expect(find('low nothing')).toEqual([])
})

test('every view of the workspace has its door here, and outside of it none has', () => {
  expect(find('')).toEqual(expect.arrayContaining(Object.keys(FOCUSED_TITLES)))
  expect(find('', {hasFocused: false})).not.toContain('low-stock')
  // Without sales only the groups "creator" and "account" are left: "Sales" is among the orders,
  // "profile-views" with the creator's.
  const creator = find('', {sells: false})
  expect(creator).not.toContain('Sales')
  expect(creator).toContain('profile-views')
})
