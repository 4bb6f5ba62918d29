import type {HttpBindings} from '@hono/node-server'
import type {Context} from 'hono'
import {BackendError} from '../http/errors'
import {partAnswer} from '../http/parts'

/** After so many seconds a line can break. */
const HEARD = 10
/** Browsers hand a sound on in blocks of this size: what stands in half a block is never heard. */
const BLOCK = 32_768
/** So long the last bytes take to the player. */
const LAST_BYTES_MS = 300

export type Sound = {bytes: Uint8Array /** The byte where the line can break. */; end: number}

/**
 * A recording with so much air in front that a block ends where the line can break. It looks the same on a good
 * line: a player goes on with what it has.
 */
export function readyToBreak(recording: Uint8Array, seconds: number): Sound {
  const file = Buffer.from(recording)
  const data = file.indexOf('mdat') - 4
  const wanted = data + Math.round(((file.length - data) * HEARD) / seconds)
  const end = Math.ceil((wanted + 8) / BLOCK) * BLOCK
  const air = Buffer.alloc(end - wanted)
  air.writeUInt32BE(air.length)
  air.write('free', 4)
  // Where the parts of the sound lie in the file.
  const places = file.indexOf('stco') + 8
  for (let index = 1; index <= file.readUInt32BE(places); index++) {
    const at = places + 4 * index
    file.writeUInt32BE(file.readUInt32BE(at) + air.length, at)
  }
  return {bytes: Buffer.concat([file.subarray(0, data), air, file.subarray(data)]), end}
}

/** When whoever is listening has heard all that arrived, by address. */
const heardBy = new Map<string, number>()

/** The first seconds of a sound. Then the line hangs up, and stays down. */
export async function brokenOff(c: Context, {bytes, end}: Sound) {
  const reply = partAnswer(c, bytes, 'audio/mp4')
  const from = Number(reply.headers.get('content-range')?.match(/\d+/)?.[0] ?? 0)
  if (from >= end) {
    // A player that learns of it at once throws away what it has.
    const left = (heardBy.get(c.req.url) ?? 0) - Date.now()
    await new Promise(resolve => setTimeout(resolve, Math.max(0, left)))
    throw new BackendError(503, 'The line is down', 'UNAVAILABLE')
  }
  heardBy.set(c.req.url, Date.now() + HEARD * 1000)
  const part = new Uint8Array(await reply.arrayBuffer()).subarray(0, end - from)
  const {socket} = (c.env as HttpBindings).incoming
  const body = new ReadableStream({
    start(stream) {
      stream.enqueue(part)
      setTimeout(() => socket.destroy(), LAST_BYTES_MS)
    },
  })
  return new Response(body, reply)
}
