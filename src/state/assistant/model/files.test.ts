/*
 * Pins the edges of the memory tiers and of the file helpers: which networks cost nothing, how a
 * path is shortened and where a download goes on. `preview` plays the phone's memory and
 * `memoryFiles` its disk; the tests set both directly and start no engine.
 */
import {expect, test} from 'vitest'
import {memoryFiles} from '@/platform/memory-files'
import {preview} from '@/platform/preview'
import {absolutePath, isFreeNetwork, relativePathFor, resumePoint, toRelative} from './files'
import type {ModelSpec} from './manifest'
import {deviceTier, lighterTier} from './tier'

const GIB = 1_073_741_824

// Each pair lies one byte apart: 7.4 GiB is 7 945 689 497.6 bytes, so …498 reaches it and …497
// does not. Both report 7.4, so the tier has to come from the memory before rounding.
test.each([
  [7_945_689_498, 'pro', 7.4],
  [7_945_689_497, 'standard', 7.4],
  [5_798_205_850, 'standard', 5.4],
  [5_798_205_849, 'lite', 5.4],
  [3_650_722_202, 'lite', 3.4],
  [3_650_722_201, null, 3.4],
])('%i bytes of memory run "%s"', (bytes, tier, ramGb) => {
  preview.model = {gigabytes: bytes / GIB}
  const reason = tier ? 'ram' : 'too little memory'
  expect(deviceTier()).toMatchObject({tier, ramGb, reason})
})

test('a phone that does not tell its memory runs nothing', () => {
  preview.model = undefined
  expect(deviceTier()).toMatchObject({tier: null, ramGb: null, reason: 'memory unknown'})
  expect((['pro', 'standard', 'lite', null] as const).map(lighterTier)).toEqual([
    'standard',
    'lite',
    null,
    null,
  ])
})

test('only what surely costs nothing is free', () => {
  const cases = [
    [{type: 'wifi'}, true],
    [{type: 'ethernet', isConnected: false}, true],
    [{type: 'cellular', isConnected: true}, false],
    [{type: 'cellular', isConnected: true, isExpensive: false}, true],
    [{type: 'vpn', isConnected: false, isExpensive: false}, false],
  ] as const
  expect(cases.map(([network]) => isFreeNetwork(network))).toEqual(cases.map(([, free]) => free))
})

test('files are kept by their place below the documents', () => {
  // The folder occurs twice: cutting at the first would leave `models/old/models/a-v1.gguf`.
  expect(toRelative('/data/models/old/models/a-v1.gguf')).toBe('models/a-v1.gguf')
  expect(toRelative('models/a-v1.gguf')).toBe('models/a-v1.gguf')
})

test('a download goes on behind what the disk holds, unless that is all of it', () => {
  const spec = {id: 'a', version: '1', bytes: 10} as ModelSpec
  const path = absolutePath(relativePathFor(spec))
  // The noted '7' must not win: 4 bytes on the disk give '4'.
  const pointAt = (bytes: number) => {
    memoryFiles.set(path, new Uint8Array(bytes))
    return resumePoint(spec, '7')
  }
  expect([0, 4, 10].map(pointAt)).toEqual([undefined, '4', undefined])
})
