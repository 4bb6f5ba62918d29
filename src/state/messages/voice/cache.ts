import {safeDeleteAsync} from '@/lib/media/safe-delete'
import {findCached, namesInCache, removeCached} from '@/platform/cached-files'
import {VOICE_FOLDER} from '@/state/messages/file-folders'

const OLDER_FOLDER = 'voice-notes'
const LONGEST_DAYS = 7

/** Files that are playing. */
export const voicesInUse = new Set<string>()

let job: Promise<void> | undefined

/** Clears old voice notes away, once while the app runs. */
export function runVoiceCacheMaintenance(): Promise<void> {
  job ??= clean().catch(() => {})
  return job
}

async function clean() {
  await safeDeleteAsync(OLDER_FOLDER)
  const names = await namesInCache(VOICE_FOLDER)
  const oldest = Date.now() / 1000 - LONGEST_DAYS * 24 * 3600
  for (const name of names ?? []) await cleanOne(`${VOICE_FOLDER}/${name}`, oldest).catch(() => {})
}

async function cleanOne(path: string, oldest: number) {
  if (voicesInUse.has(path)) return
  const {modifiedAt} = (await findCached(path)) ?? {}
  // It may have begun to play meanwhile.
  const isOld = modifiedAt !== undefined && modifiedAt < oldest
  if (isOld && !voicesInUse.has(path)) await removeCached(path)
}
