/*
 * Checks `next` as a table: a row gives a state, one event and the state that must follow. The
 * rows don't build on each other, since `next` gets the state before as an argument.
 */
import {expect, test} from 'vitest'
import type {PlayerStatus} from '@/platform/audio-player'
import {next, type SoundEvent, type Sounding} from './sounding'

/**
 * A loaded track at rest. Heard unchanged, it counts as a pause, because it neither plays nor
 * buffers; the lock screen row rests on that.
 */
const STATUS: PlayerStatus = {
  isLoaded: true,
  isPlaying: false,
  isBuffering: false,
  hasFinished: false,
  hasFailed: false,
  position: 0,
  duration: 60,
}
const hears = (part: Partial<PlayerStatus> = {}): SoundEvent => ({
  is: 'heard',
  status: {...STATUS, ...part},
})

test.each<[string, Sounding, SoundEvent, Sounding]>([
  [
    'a jump before the track is there waits for it',
    {stage: 'loading', isWanted: true},
    {is: 'moved', toMs: 9000},
    {stage: 'loading', isWanted: true, startMs: 9000},
  ],
  [
    'a track that is there has no place left to begin at',
    {stage: 'loading', isWanted: true, startMs: 9000},
    hears({isPlaying: true}),
    {stage: 'there', isWanted: true},
  ],
  [
    'one that loads on is still wanted',
    {stage: 'there', isWanted: true},
    hears({isBuffering: true}),
    {stage: 'there', isWanted: true},
  ],
  [
    'the lock screen has paused it',
    {stage: 'there', isWanted: true},
    hears(),
    {stage: 'there', isWanted: false},
  ],
  [
    'an end stays one while nothing plays',
    {stage: 'ended', isWanted: false},
    hears(),
    {stage: 'ended', isWanted: false},
  ],
  [
    'who goes on after the end hears it again',
    {stage: 'ended', isWanted: false},
    {is: 'wanted'},
    {stage: 'there', isWanted: true},
  ],
])('%s', (_, before, event, after) => {
  // A leftover startMs of 9000 would fail the second row: toEqual passes over a key only where it
  // is undefined.
  expect(next(before, event)).toEqual(after)
})
