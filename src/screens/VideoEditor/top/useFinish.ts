import {useOpenComposer} from '@/components/useOpenComposer'
import {clipsOf} from '@/lib/video-editor/composition'
import {soundEntries} from '@/lib/video-editor/sound-entries'
import {useSession} from '@/state/session'
import {composer} from '@/state/shell/composer'
import {finishVideo} from '@/state/video-editor/export/finish'
import {getEditorState} from '@/state/video-editor/store'

/** Makes the video, and goes on to its post. */
export function useFinish(leave: () => void) {
  const {currentAccount} = useSession()
  const {openComposer} = useOpenComposer()
  return async () => {
    const sounds = soundEntries(clipsOf(getEditorState().composition.tracks, 'audio'))
    const videoUri = await finishVideo(currentAccount?.did ?? '')
    if (!videoUri) return
    openComposer({videoUri, text: sounds.join('\n') || undefined, logContext: 'Other'})
    // Whoever has to confirm an address first still has the cut.
    if (composer.get()) leave()
  }
}
