import {expect, test} from 'vitest'
import {cornersFor} from '@/state/home/camera'
import {cameraRests, swipedCamera} from './camera-swipe'

test('the camera follows the finger, and stays only where it is mostly in', () => {
  expect([swipedCamera(1, 0.3), swipedCamera(1, -0.2), swipedCamera(0.2, 0.5)]).toEqual([0.7, 1, 0])
  expect([cameraRests(0.72, 0), cameraRests(0.68, 0)]).toEqual([true, false])
  expect([cameraRests(0.95, 301), cameraRests(0.7, -900)]).toEqual([false, true])
})

test('the screen under the camera is round once that is an eighth of the way in', () => {
  expect([0, 0.001, 0.0625, 0.125, 1].map(at => cornersFor(at, 22))).toEqual([
    {borderRadius: 0, clips: false},
    {borderRadius: expect.closeTo(0.176), clips: false},
    {borderRadius: 11, clips: true},
    {borderRadius: 22, clips: true},
    {borderRadius: 22, clips: true},
  ])
})
