import {isWebPage} from '@/base/fetch-within'
import {sendForm} from '@/base/send-form'
import {MIRVAK_API_URL} from '@/env'
import {filePart} from '@/platform/files'
import {sendFile} from '@/platform/video-files'

interface UploadRequest {
  /** "PUT" for an address that was prepared for this one file; any other goes through the backend. */
  method: string
  uploadUrl: string
  mimeType: string
  /** The backend's own token. */
  bearer?: string
  /** The address of a file of this phone. */
  file: string
  mediaKey: string
  /** From 0 to 1. */
  onProgress?: (share: number) => void
  signal?: AbortSignal
}

/** Sends a file, and tells how far it is. No error names the address: a prepared one is a secret. */
export async function uploadWithProgress(request: UploadRequest): Promise<void> {
  const {signal} = request
  signal?.throwIfAborted()
  const send = request.method === 'PUT' ? putRaw : postForm
  const lost = () =>
    Object.assign(new Error('Network error during upload'), {code: 'NETWORK_ERROR'})
  const {status, text} = await send(request).catch(() => {
    signal?.throwIfAborted()
    throw lost()
  })
  if (isWebPage(text)) throw lost()
  if (status < 200 || status > 299) {
    throw Object.assign(new Error(`Upload failed with status ${status}`), {status})
  }
}

async function putRaw({uploadUrl, mimeType, file, onProgress, signal}: UploadRequest) {
  const headers = {'Content-Type': mimeType}
  const options = {method: 'PUT', headers, onProgress, signal} as const
  const {status, body: text} = await sendFile(uploadUrl, file, options)
  return {status, text}
}

async function postForm(request: UploadRequest) {
  const {method, uploadUrl, mimeType, bearer, file, mediaKey, onProgress, signal} = request
  const form = new FormData()
  form.append('mediaKey', mediaKey)
  form.append('file', await filePart({path: file, mime: mimeType, name: 'story'}))
  const isOwn = new URL(uploadUrl).origin === new URL(MIRVAK_API_URL).origin
  const headers: Record<string, string> = bearer && isOwn ? {Authorization: `Bearer ${bearer}`} : {}
  return sendForm(uploadUrl, form, {method, headers, onProgress, signal})
}
