import {
  type ApiEnvelope,
  getMirvakApiClient,
  type MirvakApiClient,
  MirvakApiError,
  refusal,
  replyOf,
  unwrap,
} from '@/lib/api/mirvak/client'
import {MirvakDebug} from '@/logger/debug'
import {filePart, type LocalFile} from '@/platform/files'
import {chatPath} from './request'
import {readWireMessage} from './types'

/** A connection can die without a word, and would hold its message for ever. */
const LONGEST_SILENCE_MS = 120_000
const LONGEST_VOICE_MS = 300_000

type OnProgress = (share: number) => void

/** Like the client's own upload, for the account that is current when it is asked for. */
export function uploadFormDataWithProgress(
  client: MirvakApiClient,
  path: string,
  form: FormData,
  onProgress?: OnProgress,
): Promise<ApiEnvelope> {
  if (!onProgress) return client.uploadFormData(path, form)
  return client.asAccount(token => send(client.baseUrl + path, form, token, onProgress))
}

function send(url: string, form: FormData, token: string | null, onProgress: OnProgress) {
  return new Promise<ApiEnvelope>((resolve, reject) => {
    const request = new XMLHttpRequest()
    const giveUp = () => {
      reject(new MirvakApiError('Upload timed out', 0, 'NETWORK_ERROR'))
      request.abort()
    }
    let silence = setTimeout(giveUp, LONGEST_SILENCE_MS)
    request.onloadend = () => clearTimeout(silence)
    request.open('POST', url)
    request.setRequestHeader('Accept', 'application/json')
    if (token) request.setRequestHeader('Authorization', `Bearer ${token}`)
    request.upload.onprogress = ({loaded, total, lengthComputable}) => {
      clearTimeout(silence)
      silence = setTimeout(giveUp, LONGEST_SILENCE_MS)
      if (lengthComputable && total > 0) onProgress(Math.min(1, loaded / total))
    }
    request.onload = () => {
      const {status, responseText} = request
      const reply = parsed(responseText)
      if (status < 200 || status >= 300 || !reply) return reject(refusal(status, reply))
      onProgress(1)
      resolve(reply as ApiEnvelope)
    }
    request.onerror = () => reject(new MirvakApiError('Upload failed', 0, 'NETWORK_ERROR'))
    request.ontimeout = giveUp
    request.send(form)
  })
}

function parsed(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/** Reading takes a while: what one account sends never goes out as the next one. */
async function readFile(client: MirvakApiClient, file: LocalFile): Promise<Blob> {
  const did = client.getCurrentDid()
  const part = await filePart(file)
  if (client.getCurrentDid() === did) return part
  throw new MirvakApiError('The account was changed', 0, 'ACCOUNT_SWITCH_ABORT')
}

interface MediaOptions {
  caption?: string
  mimeType?: string
  fileName?: string
  /** The phone's own id for the message. */
  clientId?: string
  onProgress?: OnProgress
}

/** Fields that say nothing are left out. */
async function uploadMedia(
  kind: 'image' | 'video' | 'document',
  conversationId: string,
  path: string,
  {mime, name}: {mime: string; name: string},
  fields: Record<string, string | number | undefined>,
  onProgress: OnProgress | undefined,
  client: MirvakApiClient,
) {
  const form = new FormData()
  form.append('file', await readFile(client, {path, mime, name}))
  for (const [field, value] of Object.entries(fields)) {
    if (value) form.append(field, String(value))
  }
  const to = chatPath(['media', kind, conversationId])
  return uploadFormDataWithProgress(client, to, form, onProgress).then(replyOf(readWireMessage))
}

export const uploadImage = (
  conversationId: string,
  path: string,
  {
    caption,
    aspectRatio,
    mimeType = 'image/jpeg',
    fileName = 'photo.jpg',
    clientId,
    onProgress,
  }: MediaOptions & {aspectRatio?: number} = {},
  client = getMirvakApiClient(),
) =>
  uploadMedia(
    'image',
    conversationId,
    path,
    {mime: mimeType, name: fileName},
    {caption, aspectRatio, clientId},
    onProgress,
    client,
  )

export const uploadVideo = (
  conversationId: string,
  path: string,
  {
    caption,
    duration,
    aspectRatio,
    mimeType = 'video/mp4',
    fileName = 'video.mp4',
    clientId,
    onProgress,
  }: MediaOptions & {aspectRatio?: number; duration?: number} = {},
  client = getMirvakApiClient(),
) =>
  uploadMedia(
    'video',
    conversationId,
    path,
    {mime: mimeType, name: fileName},
    {caption, duration, aspectRatio, clientId},
    onProgress,
    client,
  )

export const uploadDocument = (
  conversationId: string,
  path: string,
  {
    caption,
    mimeType = 'application/octet-stream',
    fileName,
    clientId,
    onProgress,
  }: MediaOptions = {},
  client = getMirvakApiClient(),
) =>
  uploadMedia(
    'document',
    conversationId,
    path,
    {mime: mimeType, name: fileName || 'file'},
    {caption, clientId},
    onProgress,
    client,
  )

interface VoiceNote {
  conversationId: string
  /** In seconds. */
  duration: number
  uri: string
  waveform?: number[]
  clientId?: string
}

export async function uploadVoiceMessage(
  {conversationId, duration, uri, waveform, clientId}: VoiceNote,
  client = getMirvakApiClient(),
) {
  const path = chatPath(['voice', 'upload'])
  const form = new FormData()
  form.append('conversationId', conversationId)
  form.append('duration', String(duration))
  if (waveform) form.append('waveform', JSON.stringify(waveform))
  if (clientId) form.append('clientId', clientId)
  form.append('audio', await readFile(client, {path: uri, mime: 'audio/mp4', name: 'voice.m4a'}))
  MirvakDebug.log('VOICE', 'upload', {conversationId, duration, uri: uri.slice(0, 80), path})
  const control = new AbortController()
  const timer = setTimeout(() => control.abort(), LONGEST_VOICE_MS)
  return client
    .uploadFormData(path, form, control.signal)
    .then(replyOf(readWireMessage))
    .finally(() => clearTimeout(timer))
}

export async function uploadGroupAvatar(
  conversationId: string,
  path: string,
  mimeType: string,
  client = getMirvakApiClient(),
) {
  const form = new FormData()
  form.append('file', await readFile(client, {path, mime: mimeType, name: 'group.jpg'}))
  unwrap(await client.uploadFormData(chatPath(['convo', conversationId, 'avatar']), form))
}
