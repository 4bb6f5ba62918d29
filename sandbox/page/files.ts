/*
 * Answers requests for files in one folder, with their type, cache rule and compression. A path is
 * first resolved and checked, then its bytes come from a cache that holds one body per file and
 * encoding. The file's modification time decides whether a cached body still counts, so a new
 * build shows without a restart.
 */
import {readFile, stat} from 'node:fs/promises'
import {extname, join, normalize, sep} from 'node:path'
import {promisify} from 'node:util'
import {brotliCompress, constants, gzip} from 'node:zlib'

const TYPES: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.map': 'application/json',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
}
const COMPRESSED = ['.css', '.html', '.js', '.json', '.map', '.svg', '.ttf']
/**
 * Matches names such as main-1a2b3c4d.js, where the hash changes with the content. Those may be
 * cached for a year; any other file is checked again on each use.
 */
const HASHED = /[.-][0-9a-f]{8,}\.\w+$/

const brotli = promisify(brotliCompress)
const zip = promisify(gzip)

type Made = {changed: number; body: Promise<Buffer>}

/** The files of a built app, compressed once. */
export class AppFiles {
  private readonly made = new Map<string, Made>()

  constructor(private readonly folder: string) {}

  /** The file of a path, when there is one inside the folder. */
  async answer(path: string, accepted: string): Promise<Response | undefined> {
    const file = normalize(join(this.folder, path))
    // The separator matters: without it, a folder "app" would also admit its neighbour "app-old".
    // Normalizing has already resolved any ".." by now.
    if (!file.startsWith(normalize(this.folder) + sep)) return
    const found = await stat(file).catch(() => undefined)
    if (!found?.isFile()) return
    const type = extname(file)
    // Whichever of br and gzip the header names first is taken, so "gzip, br" gives gzip. An empty
    // encoding sends the bytes as they are and leaves out both encoding headers.
    const encoding = COMPRESSED.includes(type) ? (accepted.match(/\bbr\b|\bgzip\b/)?.[0] ?? '') : ''
    const body = await this.body(file, found.mtimeMs, encoding)
    return new Response(body as BodyInit, {
      headers: {
        'content-type': TYPES[type] ?? 'application/octet-stream',
        'cache-control': HASHED.test(file) ? 'public, max-age=31536000, immutable' : 'no-cache',
        ...(encoding && {'content-encoding': encoding, vary: 'accept-encoding'}),
      },
    })
  }

  private body(file: string, changed: number, encoding: string): Promise<Buffer> {
    const key = `${encoding} ${file}`
    const found = this.made.get(key)
    if (found?.changed === changed) return found.body
    const body = readFile(file).then(bytes => pack(bytes, encoding))
    // The promise is stored before the work is done, so requests that come meanwhile share one
    // read and one compression. A changed file replaces its older body under the same key.
    this.made.set(key, {changed, body})
    return body
  }
}

function pack(bytes: Buffer, encoding: string): Buffer | Promise<Buffer> {
  if (encoding === 'gzip') return zip(bytes)
  if (encoding !== 'br') return bytes
  // Brotli's default quality is 11, which is far slower than 6.
  return brotli(bytes, {params: {[constants.BROTLI_PARAM_QUALITY]: 6}})
}
