import {useState} from 'react'
import {useDialogControl} from '@/components/Dialog'
import type {StoryMediaType} from '@/lib/stories/api/stories'
import {dropImage, pickMedia} from '@/platform/photos'

/** What was chosen from the computer, with an address under which the page can show it. */
export interface PickedMedium {
  previewUrl: string
  mediaType: StoryMediaType
}

/** A story of a file, for where there is no camera. */
export function useWebStoryComposer() {
  const [picked, setPicked] = useState<PickedMedium>()
  const control = useDialogControl()
  return {
    picked,
    control,
    async pick() {
      const [file] = await pickMedia({kinds: ['images', 'videos'], selectionLimit: 1})
      if (!file) return
      const mediaType = file.mime.startsWith('video/') ? 'video' : 'image'
      setPicked({previewUrl: file.path, mediaType})
      control.open()
    },
    close() {
      if (picked) dropImage(picked.previewUrl)
      setPicked(undefined)
      control.close()
    },
  }
}
