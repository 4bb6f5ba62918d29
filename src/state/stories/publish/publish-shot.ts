import {cameraWordsUsed} from '@/state/composer/composer-camera'
import type {ShotAside} from './aside'
import {publishStory, type StoryToPublish} from './publish'

type Changes = Partial<Pick<StoryToPublish, 'uri' | 'mediaKey' | 'coverUri' | 'isTaken'>>

/** A story of the camera's shot, or of what the editor made of it. */
export function publishShot({shot, notes, sound}: Omit<ShotAside, 'mode'>, changes: Changes = {}) {
  cameraWordsUsed()
  const {title: _, ...product} = notes.product ?? {title: ''}
  publishStory({
    uri: shot.uri,
    mediaType: shot.mediaType,
    isTaken: shot.isTaken,
    ...changes,
    words: {
      text: notes.text.trim() || undefined,
      listId: notes.listId,
      ...product,
      ...(sound && {soundId: sound.id, soundStartMs: sound.startMs, soundEndMs: sound.endMs}),
    },
  })
}
