import type {Draft} from '@/atproto/lexicon/draft'
import {Logger} from '@/logger'
import {getDeviceId} from '@/state/analytics/device-id'
import {loadMediaFromLocal} from '@/state/composer/drafts/media/store'

const logger = Logger.create(Logger.Context.Drafts)

/** The draft's pictures and films lie on another phone. */
export const isFromElsewhere = ({deviceId}: Draft) => !!deviceId && deviceId !== getDeviceId()

/** The files of a draft that are here, by the names that its record gives them. */
export async function loadDraftMedia(draft: Draft): Promise<{loadedMedia: Map<string, string>}> {
  const loadedMedia = new Map<string, string>()
  if (isFromElsewhere(draft)) return {loadedMedia}
  const load = async (kind: 'image' | 'video', {path}: {path: string}) => {
    try {
      loadedMedia.set(path, await loadMediaFromLocal(path))
    } catch (error) {
      logger.error(`Failed to load draft ${kind}`, {path, safeMessage: error})
    }
  }
  for (const {embedImages = [], embedVideos = []} of draft.posts) {
    for (const {localRef} of embedImages) await load('image', localRef)
    for (const {localRef} of embedVideos) await load('video', localRef)
  }
  return {loadedMedia}
}
