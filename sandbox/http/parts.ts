import type {Context} from 'hono'

/** A file, or the part of it that a player asks for. */
export function partAnswer(c: Context, bytes: Uint8Array, type: string) {
  const [, from, to] = c.req.header('range')?.match(/^bytes=(\d+)-(\d*)$/) ?? []
  const start = Number(from ?? 0)
  const last = to ? Number(to) : bytes.length - 1
  if (start && start >= bytes.length) {
    return new Response(null, {status: 416, headers: {'content-range': `bytes */${bytes.length}`}})
  }
  const part = bytes.subarray(start, last + 1)
  const headers = {
    'content-type': type,
    'accept-ranges': 'bytes',
    'cache-control': 'private, max-age=3600',
    'content-length': String(part.length),
  }
  if (from === undefined) return new Response(part as BodyInit, {headers})
  const place = {'content-range': `bytes ${start}-${start + part.length - 1}/${bytes.length}`}
  return new Response(part as BodyInit, {status: 206, headers: {...headers, ...place}})
}
