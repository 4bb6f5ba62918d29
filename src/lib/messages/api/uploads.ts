/*
 * Uploads images, videos, documents, voice notes and group pictures as forms. Each file is first
 * read by `readFile`, which makes sure that the account has not changed meanwhile. The form then
 * goes through the client's own upload or, if somebody follows the progress, through `send` with
 * the token that `asAccount` supplies. Uploads that make a message give it back as read by
 * `readWireMessage`.
 */
import {sendForm} from '@/base/send-form'
import {jsonOf} from '@/base/values'
import {
  type ApiEnvelope,
  accepted,
  getMirvakApiClient,
  type MirvakApiClient,
  MirvakApiError,
  readEnvelope,
  replyOf,
  unwrap,
} from '@/lib/api/mirvak/client'
import {MirvakDebug} from '@/logger/debug'
import {filePart, type LocalFile} from '@/platform/files'
import {chatPath} from './request'
import {readWireMessage} from './types'

type OnProgress = (share: number) => void

/** How the sender of a file follows it, and stops it. */
export interface Sending {
  onProgress?: OnProgress
  signal?: AbortSignal
}

/** Like the client's own upload, for the account that is current when it is asked for. */
export function uploadFormDataWithProgress(
  client: MirvakApiClient,
  path: string,
  form: FormData,
  onProgress?: OnProgress,
  signal?: AbortSignal,
): Promise<ApiEnvelope> {
  // Without a listener the client does it all; otherwise the full address has to be put together
  // here.
  if (!onProgress) return client.uploadFormData(path, form, signal)
  return client.asAccount(token => send(client.baseUrl + path, form, token, onProgress, signal))
}

async function send(
  url: string,
  form: FormData,
  token: string | null,
  onProgress: OnProgress,
  signal?: AbortSignal,
) {
  // No Content-Type is set: a multipart form needs a boundary, known only once the form is
  // encoded.
  const headers: Record<string, string> = {Accept: 'application/json'}
  if (token) headers.Authorization = `Bearer ${token}`
  // Whatever makes `sendForm` reject becomes an error with status 0, which no HTTP answer has.
  const {status, text} = await sendForm(url, form, {headers, onProgress, signal}).catch(error => {
    throw new MirvakApiError(String(error?.message), 0, 'NETWORK_ERROR')
  })
  const reply = accepted(status, readEnvelope(jsonOf(text)))
  // Comes after `accepted`, so a reply that throws there is not reported as complete by this line.
  onProgress(1)
  return reply
}

/** Reading takes a while: what one account sends never goes out as the next one. */
async function readFile(client: MirvakApiClient, file: LocalFile): Promise<Blob> {
  // Has to be taken before the wait, while the account is still the one that asked; the check
  // follows once the file is there.
  const checkAccount = client.staysAccount()
  const part = await filePart(file)
  checkAccount()
  return part
}

interface MediaOptions extends Sending {
  caption?: string
  mimeType?: string
  fileName?: string
  /** The phone's own id for the message. */
  clientId?: string
}

/** Fields that say nothing are left out. */
async function uploadMedia(
  kind: 'image' | 'video' | 'document',
  conversationId: string,
  path: string,
  {mime, name}: {mime: string; name: string},
  fields: Record<string, string | number | undefined>,
  {onProgress, signal}: Sending,
  client: MirvakApiClient,
) {
  const form = new FormData()
  form.append('file', await readFile(client, {path, mime, name}))
  for (const [field, value] of Object.entries(fields)) {
    // Drops 0 and empty text along with undefined: `{caption: '', duration: 12}` adds only
    // `duration` as '12'.
    if (value) form.append(field, String(value))
  }
  const to = chatPath(['media', kind, conversationId])
  return uploadFormDataWithProgress(client, to, form, onProgress, signal).then(
    replyOf(readWireMessage),
  )
}

/**
 * What is left in `sending` is the progress listener and the signal. The defaults step in only for
 * undefined, not for an empty name.
 */
export const uploadImage = (
  conversationId: string,
  path: string,
  {
    caption,
    aspectRatio,
    mimeType = 'image/jpeg',
    fileName = 'photo.jpg',
    clientId,
    ...sending
  }: MediaOptions & {aspectRatio?: number} = {},
  client = getMirvakApiClient(),
) =>
  uploadMedia(
    'image',
    conversationId,
    path,
    {mime: mimeType, name: fileName},
    {caption, aspectRatio, clientId},
    sending,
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
    ...sending
  }: MediaOptions & {aspectRatio?: number; duration?: number} = {},
  client = getMirvakApiClient(),
) =>
  uploadMedia(
    'video',
    conversationId,
    path,
    {mime: mimeType, name: fileName},
    {caption, duration, aspectRatio, clientId},
    sending,
    client,
  )

/**
 * Here `||` also replaces an empty file name by 'file'.
 */
export const uploadDocument = (
  conversationId: string,
  path: string,
  {
    caption,
    mimeType = 'application/octet-stream',
    fileName,
    clientId,
    ...sending
  }: MediaOptions = {},
  client = getMirvakApiClient(),
) =>
  uploadMedia(
    'document',
    conversationId,
    path,
    {mime: mimeType, name: fileName || 'file'},
    {caption, clientId},
    sending,
    client,
  )

interface VoiceNote {
  conversationId: string
  /** In seconds. */
  duration: number
  uri: string
  waveform?: number[]
  clientId?: string
  signal?: AbortSignal
}

/**
 * The conversation is a form field here, not part of the path as for other media. `duration` is
 * added without a check, so a 0 is sent too.
 */
export async function uploadVoiceMessage(
  {conversationId, duration, uri, waveform, clientId, signal}: VoiceNote,
  client = getMirvakApiClient(),
) {
  const path = chatPath(['voice', 'upload'])
  const form = new FormData()
  form.append('conversationId', conversationId)
  form.append('duration', String(duration))
  // Form fields hold text, so the list goes as JSON: `[0, 0.5, 1]` becomes '[0,0.5,1]'. An empty
  // list is still sent, as '[]'.
  if (waveform) form.append('waveform', JSON.stringify(waveform))
  if (clientId) form.append('clientId', clientId)
  form.append('audio', await readFile(client, {path: uri, mime: 'audio/mp4', name: 'voice.m4a'}))
  MirvakDebug.log('VOICE', 'upload', {conversationId, duration, uri: uri.slice(0, 80), path})
  return client.uploadFormData(path, form, signal).then(replyOf(readWireMessage))
}

export async function uploadGroupAvatar(
  conversationId: string,
  path: string,
  mimeType: string,
  client = getMirvakApiClient(),
) {
  const form = new FormData()
  // The name stays 'group.jpg' whatever `mimeType` says; the type itself comes from the caller.
  form.append('file', await readFile(client, {path, mime: mimeType, name: 'group.jpg'}))
  unwrap(await client.uploadFormData(chatPath(['convo', conversationId, 'avatar']), form))
}
