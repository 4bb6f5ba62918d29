/*
 * Runs the clean-up over a small cache twice, with the clock as it is and then two days on, and
 * compares which files are left.
 */
import {expect, test} from 'vitest'
import {findCached, writeToCache} from '@/platform/cached-files'
import {account} from '@/storage'
import {clearLentFiles} from './lent-files'

const DAY = 24 * 3600 * 1000

test('what was picked goes, unless something that waits still names it, or it is of today', async () => {
  const paths = [
    'ImagePicker/posted.mp4',
    'ImagePicker/waits.mp4',
    'Camera/seen.jpg',
    'smaller.mp4',
    'notes.db',
    'chat-videos/kept.mp4',
  ]
  for (const path of paths) await writeToCache(path, path)
  account.set(['did:plc:amina', 'stories'], [{uri: 'file:///cache/ImagePicker/waits.mp4'}])
  const left = async () => {
    const found = await Promise.all(paths.map(findCached))
    return paths.filter((_, i) => found[i])
  }
  // The files were written a moment ago, under the 24 hours, so age alone keeps them.
  await clearLentFiles()
  expect(await left()).toEqual(paths)
  // Now posted, seen and smaller go. The stored story names waits.mp4, and the last two lie
  // outside the folders and film endings that are looked through.
  await clearLentFiles(Date.now() + 2 * DAY)
  expect(await left()).toEqual(['ImagePicker/waits.mp4', 'notes.db', 'chat-videos/kept.mp4'])
})
