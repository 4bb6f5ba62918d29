/*
 * Drives the strip through its setters and reads the outcome with getVideoStrip. Clip, offer,
 * actions and controls are module state that the tests share: the clean-up between them takes away
 * the clip and its actions, while the controls and a stored offer stay.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {
  clearVideoStrip,
  cycleVideoStripSpeed,
  getVideoStrip,
  setVideoStripActions,
  setVideoStripClip,
  setVideoStripOffer,
  toggleVideoStripMute,
  videoStripAction,
} from './strip'

const offer = {verb: 'buy', price: 240, currency: 'MAD', title: 'Tea bowl'}
// Both names are needed, since clearing does nothing for anyone but the clip's owner.
afterEach(() => ['a', 'b'].forEach(clearVideoStrip))

test('a clip belongs to its player, and the controls outlive it', () => {
  toggleVideoStripMute()
  expect(getVideoStrip()).toBeNull()
  setVideoStripClip({owner: 'a', hasProgress: true, title: 'One'})
  // Owner and hasProgress are the same, so the call returns early and the first title stays.
  setVideoStripClip({owner: 'a', hasProgress: true, title: 'Two'})
  clearVideoStrip('b')
  expect(getVideoStrip()).toMatchObject({title: 'One', muted: true, speed: 1})
  const speeds = [1, 2, 3].map(() => {
    cycleVideoStripSpeed()
    return getVideoStrip()?.speed
  })
  expect(speeds).toEqual([1.5, 2, 1])
})

test('a clip shows the offer of its own player only', () => {
  setVideoStripOffer('a', offer)
  setVideoStripClip({owner: 'b', hasProgress: true})
  expect(getVideoStrip()?.offer).toBeNull()
  setVideoStripClip({owner: 'a', hasProgress: true})
  expect(getVideoStrip()?.offer).toBe(offer)
  setVideoStripOffer('b', null)
  // Equal in all compared fields but another object: the strip takes it over without a rebuild.
  const again = {...offer}
  setVideoStripOffer('a', again)
  expect(getVideoStrip()?.offer).toBe(again)
  setVideoStripOffer('a')
  expect(getVideoStrip()?.offer).toBeNull()
})

test('a clip that has gone takes its actions along', () => {
  const park = vi.fn()
  setVideoStripClip({owner: 'a', hasProgress: false})
  setVideoStripActions({park})
  videoStripAction('park')
  // Each object inherits toString; only names set as own properties are run.
  videoStripAction('toString')
  clearVideoStrip('a')
  videoStripAction('park')
  expect(park).toHaveBeenCalledOnce()
})

test('nothing of one account is left for the next one', () => {
  setVideoStripOffer('a', offer)
  setVideoStripClip({owner: 'a', hasProgress: true})
  resetAccountData()
  expect(getVideoStrip()).toBeNull()
  setVideoStripClip({owner: 'a', hasProgress: true})
  expect(getVideoStrip()?.offer).toBeNull()
})
