import {someText} from '@/base/values'
import {isOwnFile} from '@/lib/links/urls'
import type {WireEmbed} from '@/lib/messages/api/types'
import {readEmbed} from '@/lib/messages/view'
import {isWebAddress} from '@/state/messages/files/names'

/** The widest that a picture or a film gets. */
const WIDEST = 240
const TALL = 3 / 4
const WIDE = 16 / 9

export interface Frame {
  width: number
  height: number
}

/** The place of a picture or a film, known before it has loaded. */
export function frameOf(aspectRatio: number): Frame {
  const ratio = Math.min(WIDE, Math.max(TALL, aspectRatio))
  return {width: WIDEST, height: Math.round(WIDEST / ratio)}
}

/** What an own embed says of its file. */
export interface Media {
  url: string
  /** It lies on this phone: the reader is sending it. */
  isLocal: boolean
  aspectRatio?: number
  /** In seconds. */
  duration?: number
  /** In bytes. */
  size?: number
  originalName?: string
  mimeType?: string
  waveform?: unknown
}

const numberOf = (value: unknown) =>
  typeof value === 'number' && Number.isFinite(value) && value > 0 ? value : undefined

const dataOf = (embed: WireEmbed): Record<string, unknown> => {
  const {data} = readEmbed(embed)
  return typeof data === 'object' && data ? (data as Record<string, unknown>) : {}
}

/** Files of the phone are drawn for one's own messages alone, and only until those are stored. */
export function mediaOf(embed: WireEmbed, isOwnPending: boolean): Media {
  const data = dataOf(embed)
  const url = someText(data.url) ?? ''
  const isWeb = isWebAddress(url)
  return {
    url: isWeb || isOwnPending ? url : '',
    isLocal: !isWeb && isOwnPending,
    aspectRatio: numberOf(data.aspectRatio),
    duration: numberOf(data.duration),
    size: numberOf(data.size),
    originalName: someText(data.originalName),
    mimeType: someText(data.mimeType),
    waveform: data.waveform,
  }
}

/** Whoever fetches a file tells its server where they are, and when: a stranger's has to wait for a press. */
export const waitsForPress = ({url, isLocal}: Media, isRequest = false) =>
  isRequest && !isLocal && url !== '' && !isOwnFile(url)

export interface Place {
  latitude: number
  longitude: number
  name?: string
  address?: string
}

export function placeOf(embed: WireEmbed): Place | undefined {
  const {latitude, longitude, name, address} = dataOf(embed)
  const isPlace = [latitude, longitude].every(Number.isFinite)
  if (!isPlace || Math.abs(latitude as number) > 90 || Math.abs(longitude as number) > 180) return
  return {
    latitude: latitude as number,
    longitude: longitude as number,
    name: someText(name),
    address: someText(address),
  }
}
