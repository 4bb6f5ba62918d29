import {beforeEach, expect, test} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {
  dropHubPage,
  HUB_HOME,
  hubEntries,
  pushFreshHubPage,
  pushHubPage,
  resetHubPages,
} from './entries'

beforeEach(() => void resetAccountData())
const names = () => hubEntries().map(({route}) => route.name)

test('pages lie over the first one, which nothing drops', () => {
  pushHubPage({name: 'ride'})
  pushHubPage({name: 'eat'})
  expect(names()).toEqual([HUB_HOME, 'ride', 'eat'])
  for (let i = 0; i < 4; i++) dropHubPage()
  expect(names()).toEqual([HUB_HOME])
  resetHubPages({name: 'drive'})
  expect(names()).toEqual([HUB_HOME, 'drive'])
})

test('a fresh page takes the place of its like, and is a new one', () => {
  pushHubPage({name: 'ride', session: 'old'})
  const before = hubEntries().at(-1)
  pushFreshHubPage({name: 'ride', session: 'new'})
  expect(names()).toEqual([HUB_HOME, 'ride'])
  expect(hubEntries().at(-1)?.id).not.toBe(before?.id)
  pushFreshHubPage({name: 'eat'})
  expect(names()).toEqual([HUB_HOME, 'ride', 'eat'])
})
