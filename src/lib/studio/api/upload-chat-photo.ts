import {uploadSmallerImage} from '@/lib/api/mirvak/pictures'

export type UploadStage = 'processing' | 'uploading'

/** Makes a photo of this phone smaller, sends it, and gives its address. */
export async function uploadChatPhoto(
  uri: string,
  onStage?: (stage: UploadStage) => void,
): Promise<string> {
  onStage?.('processing')
  const url = await uploadSmallerImage(uri, 'chat-image.jpg', undefined, () =>
    onStage?.('uploading'),
  )
  if (!url) throw new Error('Upload returned no URL')
  return url
}
