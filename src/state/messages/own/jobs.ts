/*
 * Turns one thing to be sent into what the chat shows meanwhile and into the request that sends
 * it. A `Job` holds data and no functions, so the same value can be shown, kept and run again.
 * `contentsOf` and `runJob` both branch on its `kind`, and media is told apart once more by
 * `type`, so a new kind needs a case in both, and a look at `fileOf` if it brings a file.
 */
import type {ApiEnvelope} from '@/lib/api/mirvak/client'
import {sendLocation, sendMessage} from '@/lib/messages/api/conversations'
import type {WireEmbed, WireMessage} from '@/lib/messages/api/types'
import {
  type Sending,
  uploadDocument,
  uploadImage,
  uploadVideo,
  uploadVoiceMessage,
} from '@/lib/messages/api/uploads'

export type MediaType = 'image' | 'video' | 'document' | 'location'

/**
 * One shape serves all the media types, so each field is optional. `size` reaches the shown embed
 * but is not passed to an upload.
 */
export interface MediaParams {
  uri?: string
  mimeType?: string
  size?: number
  aspectRatio?: number
  duration?: number
  fileName?: string
  caption?: string
  latitude?: number
  longitude?: number
  name?: string
  address?: string
}

/** What is to be sent, as a plain value: it is kept on the phone until the service has answered. */
export type Job =
  | {kind: 'text'; text: string; embed?: WireEmbed | null; replyToId?: string}
  | {kind: 'forward'; text: string; embed?: WireEmbed | null; forwardedFromId: string}
  | {kind: 'voice'; uri: string; duration: number; waveform: number[]}
  | {kind: 'media'; type: MediaType; params: MediaParams}

/** The phone's own file that goes along. */
export function fileOf(job: Job): string | undefined {
  if (job.kind === 'voice') return job.uri
  // A location names no file, even if its params carry a `uri`.
  return job.kind === 'media' && job.type !== 'location' ? job.params.uri : undefined
}

const PLACE = '📍 Location'

/** What the message shows before the service has stored it. */
export function contentsOf(job: Job): {text: string; embed: WireEmbed | null} {
  switch (job.kind) {
    case 'text':
    case 'forward':
      return {text: job.text, embed: job.embed ?? null}
    case 'voice': {
      const {uri, duration, waveform} = job
      // Until the service has answered, the url is the phone's own file.
      return {text: '', embed: {type: 'voice', data: {url: uri, duration, waveform}}}
    }
    case 'media': {
      const {uri, fileName, caption, ...data} = job.params
      // Empty strings fall through as well: a name '' without an address gives `PLACE`, and the
      // name 'Harbour' gives 'Harbour'. A caption 'Here' wins over both as the text, while the
      // name stays in the embed's data.
      const place = job.type === 'location' ? data.name || data.address || PLACE : ''
      return {
        text: caption || place,
        embed: {type: job.type, data: {url: uri, originalName: fileName, ...data}},
      }
    }
  }
}

/** `clientId` lets the service tell a repeat; the signal ends what a file takes to go up. */
export function runJob(
  conversationId: string,
  clientId: string,
  job: Job,
  sending: Sending,
): Promise<ApiEnvelope<WireMessage>> {
  switch (job.kind) {
    case 'text': {
      const {text, embed, replyToId} = job
      return sendMessage(conversationId, {text, embed, replyToId, clientId})
    }
    case 'forward': {
      const {text, embed, forwardedFromId} = job
      return sendMessage(conversationId, {text, embed, forwardedFromId, clientId})
    }
    case 'voice': {
      const {uri, duration, waveform} = job
      // Only the signal is passed on here; uploads of media get the whole of `sending`.
      const {signal} = sending
      return uploadVoiceMessage({conversationId, uri, duration, waveform, clientId, signal})
    }
    case 'media':
      return runMedia(conversationId, clientId, job.type, job.params, sending)
  }
}

function runMedia(
  conversationId: string,
  clientId: string,
  type: MediaType,
  params: MediaParams,
  sending: Sending,
) {
  const {uri = '', mimeType, aspectRatio, duration, fileName, caption} = params
  // `sending` is spread last, so a field of the same name in it would win.
  const common = {caption, mimeType, fileName, clientId, ...sending}
  switch (type) {
    case 'image':
      return uploadImage(conversationId, uri, {...common, aspectRatio})
    case 'video':
      return uploadVideo(conversationId, uri, {...common, aspectRatio, duration})
    case 'document':
      return uploadDocument(conversationId, uri, common)
    // No file goes up for a place, so `sending` is left out and its signal does not end this
    // request.
    case 'location': {
      const {latitude = 0, longitude = 0, name, address} = params
      return sendLocation(conversationId, latitude, longitude, {name, address, caption, clientId})
    }
    // The types rule this out, but they are not checked at run time: an unknown type gives a
    // rejected promise, which the caller can handle like a failed upload.
    default:
      return Promise.reject(new Error(`Unknown type: ${type}`))
  }
}
