import {cleanup, renderHook} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {openFood} from '@/state/food/food-page'
import {openAskRoom} from '@/state/home/explore/ask'
import {openDrivePage} from '@/state/rides/drive/open'
import {openRidePage} from '@/state/rides/open'
import {hubEntries} from '@/state/shell/hub/entries'
import {useLayerPlace} from '@/state/shell/layers'
import {shownChat} from './chat'
import {INBOX, openSpineInbox} from './inbox'
import {islandStage} from './stage'
import {getInboxIsland, inboxIsland} from './view-state'

beforeEach(() => void resetAccountData())
afterEach(cleanup)

test.each([
  ['ride', () => openRidePage()],
  ['drive', openDrivePage],
  ['eat', openFood],
  ['eat', () => openAskRoom('', {name: 'eat'})],
])('the page "%s" comes in front in the open island, also where it lies on top', (name, open) => {
  const leaveIsland = vi.fn()
  const leaveSheet = vi.fn()
  renderHook(() => {
    useLayerPlace({name: INBOX, leave: leaveIsland})
    useLayerPlace({leave: leaveSheet})
  })
  openSpineInbox()
  for (const times of [1, 2]) {
    shownChat.set({id: 'c', title: null})
    islandStage.set('about')
    inboxIsland.setStage('player')
    open()
    expect(hubEntries().at(-1)?.route.name).toBe(name)
    expect([shownChat.get()?.isSmall, islandStage.get(), getInboxIsland().stage]).toEqual([
      true,
      null,
      'hub',
    ])
    expect(leaveSheet).toHaveBeenCalledTimes(times)
  }
  expect(leaveIsland).not.toHaveBeenCalled()
})
