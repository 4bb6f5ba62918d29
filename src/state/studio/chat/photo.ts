import {type UploadStage, uploadChatPhoto} from '@/lib/studio/api/upload-chat-photo'
import {pickMedia} from '@/platform/photos'
import {ensureCloudConsent} from '@/state/assistant/consent'
import {whileSignedIn} from '@/state/cache/toggle'
import {studioChat} from './chat'

/** Lets a photo be picked and sends it; it then stands beside what is typed. Answers false when it could not be sent. */
export async function addChatPhoto(onStage: (stage: UploadStage) => void): Promise<boolean> {
  const isCurrent = whileSignedIn()
  if (!(await ensureCloudConsent())) return true
  try {
    const [picked] = await pickMedia({kinds: ['images'], selectionLimit: 1, quality: 0.8})
    const image = picked && (await uploadChatPhoto(picked.path, onStage))
    // Others may have been removed while it was sent.
    if (image && isCurrent()) studioChat.change({images: [...studioChat.store.get().images, image]})
    return true
  } catch {
    return !isCurrent()
  }
}
