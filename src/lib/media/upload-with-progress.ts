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
  const send = request.method === 'PUT' ? putRaw : sendForm
  const status = await send(request).catch(() => {
    signal?.throwIfAborted()
    throw Object.assign(new Error('Network error during upload'), {code: 'NETWORK_ERROR'})
  })
  if (status < 200 || status > 299) {
    throw Object.assign(new Error(`Upload failed with status ${status}`), {status})
  }
}

async function putRaw({uploadUrl, mimeType, file, onProgress, signal}: UploadRequest) {
  const headers = {'Content-Type': mimeType}
  const {status} = await sendFile(uploadUrl, file, {method: 'PUT', headers, onProgress, signal})
  return status
}

async function sendForm(request: UploadRequest): Promise<number> {
  const {method, uploadUrl, mimeType, bearer, file, mediaKey, onProgress, signal} = request
  const form = new FormData()
  form.append('mediaKey', mediaKey)
  form.append('file', await filePart({path: file, mime: mimeType, name: 'story'}))
  return new Promise((resolve, reject) => {
    const upload = new XMLHttpRequest()
    upload.open(method, uploadUrl)
    const isOwn = new URL(uploadUrl).origin === new URL(MIRVAK_API_URL).origin
    if (bearer && isOwn) upload.setRequestHeader('Authorization', `Bearer ${bearer}`)
    upload.upload.onprogress = ({lengthComputable, loaded, total}) => {
      if (lengthComputable && total > 0) onProgress?.(loaded / total)
    }
    upload.onload = () => resolve(upload.status)
    upload.onerror = reject
    upload.onabort = reject
    signal?.addEventListener('abort', () => upload.abort())
    upload.send(form)
  })
}
