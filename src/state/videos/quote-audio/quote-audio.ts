import {registerAccountReset} from '@/base/account-scope'
import {resolvePlaybackUrl} from '@/lib/player/playback-url'
import {AudioSessionManager} from '@/lib/player/session'
import {onAppStateChange} from '@/platform/app-state'
import {openPlayer, type Player, type PlayerStatus} from '@/platform/audio-player'
import {registerAudioOwner, releaseAudioFocus, requestAudioFocus} from '@/state/audio-focus'

/** A part of a document that somebody reads aloud. */
export interface QuoteAudioSource {
  id: string
  url?: string
  documentSlug: string
  /** In the sound of the document; the quote ends with it where `stopMs` is missing. */
  startMs?: number
  stopMs?: number
}

export interface QuoteAudioState {
  isLoaded: boolean
  isPlaying: boolean
  isBuffering: boolean
  hasError: boolean
  /** In the sound of the document. */
  positionSec: number
  /** Of the stream, which can begin within that sound. */
  durationSec: number
  originMs: number
}

export const IDLE: QuoteAudioState = {
  isLoaded: false,
  isPlaying: false,
  isBuffering: false,
  hasError: false,
  positionSec: 0,
  durationSec: 0,
  originMs: 0,
}

type Listener = (state: QuoteAudioState) => void

interface Entry {
  source: QuoteAudioSource
  player?: Player
  isLoading: boolean
  /** What the listener asked for. */
  desired: 'playing' | 'paused'
  state: QuoteAudioState
  lastTouched: number
  isSeeking: boolean
  /** Where the stream begins in the sound of the document. */
  originMs: number
}

const OWNER = 'quotes'
const KEPT = 4
const TELLS_EVERY_MS = 250
/** A player that begins further away has to be told once more. */
const FAR_MS = 2000

const entries = new Map<string, Entry>()
const listeners = new Map<string, Set<Listener>>()

function tell(entry: Entry, change: Partial<QuoteAudioState>) {
  entry.state = {...entry.state, ...change}
  for (const listener of listeners.get(entry.source.id) ?? []) listener(entry.state)
}

const fail = (entry: Entry) =>
  tell(entry, {hasError: true, isPlaying: false, isBuffering: false, isLoaded: false})

const startOf = ({source: {startMs = 0}}: Entry) => startMs

/** Where the quote begins in the player's own stream, in seconds. */
const loopPoint = (entry: Entry) => Math.max(0, startOf(entry) - entry.originMs) / 1000

const positionMs = (entry: Entry) => entry.state.positionSec * 1000

function close(entry: Entry) {
  entry.player?.close()
  entry.player = undefined
}

async function seekToStart(entry: Entry) {
  if (entry.isSeeking) return
  entry.isSeeking = true
  await entry.player?.seek(loopPoint(entry))
  entry.isSeeking = false
}

/** Streams of the library begin where they are asked to. */
function streamOf(entry: Entry) {
  const address = resolvePlaybackUrl(entry.source)
  if (!address || !/^https?:\/\//i.test(address)) return
  const start = startOf(entry)
  if (!start || !address.includes('/api/v1/library/audio/')) return {address, originMs: 0}
  const joint = address.includes('?') ? '&' : '?'
  return {address: `${address}${joint}start=${start / 1000}`, originMs: start}
}

async function load(entry: Entry) {
  if (entry.isLoading || entry.player) return
  const stream = streamOf(entry)
  if (!stream) return fail(entry)
  entry.originMs = stream.originMs
  entry.isLoading = true
  await AudioSessionManager.configureForPlayback()
  entry.isLoading = false
  if (entries.get(entry.source.id) !== entry) return
  try {
    const player = openPlayer(stream.address, status => follow(entry, status), {
      tellsEveryMs: TELLS_EVERY_MS,
    })
    entry.player = player
    if (loopPoint(entry)) void player.seek(loopPoint(entry))
    if (entry.desired === 'playing') player.play()
  } catch {
    fail(entry)
  }
}

function follow(entry: Entry, status: PlayerStatus) {
  if (status.hasFailed) {
    close(entry)
    return fail(entry)
  }
  if (!status.isLoaded) return
  const at = entry.originMs + status.position * 1000
  const {stopMs} = entry.source
  const isFirst = !entry.state.isLoaded
  const wants = entry.desired === 'playing'
  if (isFirst && Math.abs(at - startOf(entry)) > FAR_MS) void seekToStart(entry)
  else if (wants && stopMs !== undefined && at >= stopMs) void seekToStart(entry)
  if (status.hasFinished) {
    const isAgain = wants && stopMs !== undefined
    // What has ended plays on as soon as it is moved, unless it is told to stand still.
    if (!isAgain) pause(entry)
    void seekToStart(entry)
    if (isAgain) entry.player?.play()
  }
  tell(entry, {
    isLoaded: true,
    isPlaying: status.isPlaying,
    isBuffering: status.isBuffering,
    hasError: false,
    positionSec: at / 1000,
    durationSec: status.duration,
    originMs: entry.originMs,
  })
}

/** The ones that nobody has heard for longest make room; what plays stays. */
function evict() {
  const idle = [...entries.values()]
    .filter(({desired}) => desired === 'paused')
    .sort((one, other) => one.lastTouched - other.lastTouched)
  for (const entry of idle.slice(0, Math.max(0, entries.size - KEPT))) {
    entries.delete(entry.source.id)
    close(entry)
    tell(entry, IDLE)
  }
}

function pause(entry: Entry) {
  entry.desired = 'paused'
  entry.player?.pause()
}

export function pauseQuoteAudio() {
  for (const entry of entries.values()) pause(entry)
  releaseAudioFocus(OWNER)
}

registerAudioOwner(OWNER, pauseQuoteAudio)

/** Plays a quote over and over. Everything else falls silent, other quotes, too. */
export async function playQuoteAudio(source: QuoteAudioSource) {
  requestAudioFocus(OWNER)
  const entry: Entry = entries.get(source.id) ?? {
    source,
    isLoading: false,
    desired: 'paused',
    state: IDLE,
    lastTouched: 0,
    isSeeking: false,
    originMs: 0,
  }
  for (const other of entries.values()) if (other !== entry) pause(other)
  entries.set(source.id, entry)
  entry.lastTouched = Date.now()
  entry.desired = 'playing'
  evict()
  if (entry.state.hasError) {
    close(entry)
    tell(entry, IDLE)
  }
  if (!entry.player) return load(entry)
  await AudioSessionManager.configureForPlayback()
  const {stopMs} = source
  if (stopMs !== undefined && positionMs(entry) >= stopMs) await seekToStart(entry)
  if (entry.desired === 'playing') entry.player?.play()
}

onAppStateChange(state => {
  for (const {player, desired} of entries.values()) {
    if (state !== 'active') player?.pause()
    else if (desired === 'playing') player?.play()
  }
})

registerAccountReset('quote audio', () => {
  for (const entry of entries.values()) {
    close(entry)
    tell(entry, IDLE)
  }
  entries.clear()
  releaseAudioFocus(OWNER)
})

/** Hears of every change, and of how it is now. Gives what ends that. */
export function subscribeQuoteAudio({id}: Pick<QuoteAudioSource, 'id'>, listener: Listener) {
  const own = listeners.get(id) ?? new Set()
  listeners.set(id, own.add(listener))
  listener(entries.get(id)?.state ?? IDLE)
  return () => {
    own.delete(listener)
    if (!own.size) listeners.delete(id)
  }
}
