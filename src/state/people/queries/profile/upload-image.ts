import type {Agent} from '@/atproto/agent'
import type {BlobRef} from '@/atproto/lexicon/repo'
import {uploadBlob} from '@/lib/api/upload-blob'

/** A picked image: its address on the phone, or a `data:` or `blob:` one. */
export interface ImageToUpload {
  path: string
  mime: string
}

export async function uploadImage(
  agent: Agent,
  {path, mime}: ImageToUpload,
  signal?: AbortSignal,
): Promise<BlobRef> {
  const {data} = await uploadBlob(agent, path, mime, signal)
  return data.blob
}
