import type {Agent} from '@/atproto/agent'
import type {BlobRef} from '@/atproto/lexicon/repo'

/** A picked image: its address on the phone, or a `data:` or `blob:` one. */
export interface ImageToUpload {
  path: string
  mime: string
}

export async function uploadImage(agent: Agent, {path, mime}: ImageToUpload): Promise<BlobRef> {
  const file = await readFile(path.startsWith('/') ? `file://${path}` : path)
  const {data} = await agent.uploadBlob(file, {encoding: mime})
  return data.blob
}

/** Unlike `fetch`, this request also reads the phone's own files. */
function readFile(address: string): Promise<Blob> {
  return new Promise((resolve, reject) => {
    const request = new XMLHttpRequest()
    request.onload = () => resolve(request.response)
    request.onerror = () => reject(new Error('Failed to load blob'))
    request.open('GET', address)
    request.responseType = 'blob'
    request.send()
  })
}
