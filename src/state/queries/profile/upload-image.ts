import type {Agent} from '@/atproto/agent'
import type {BlobRef} from '@/atproto/lexicon/repo'
import {readFile} from '@/platform/files'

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
  const {data} = await agent.uploadBlob(await readFile(path), {encoding: mime, signal})
  return data.blob
}
