/*
 * Repackages a film as HLS files held in memory, keyed by the paths that its playlists use. The
 * conversion writes each file into a buffer of its own, and the buffers are gathered once it has
 * ended. Captions come last, because they are worked into the finished main playlist.
 */
import {Mediabunny} from './mediabunny'

const {
  ALL_FORMATS,
  BufferSource,
  BufferTarget,
  CmafOutputFormat,
  Conversion,
  HlsOutputFormat,
  Input,
  Output,
  PathedTarget,
} = Mediabunny

export interface Captions {
  lang: string
  text: Uint8Array
}

const SEGMENT_SECONDS = 2
const MAIN = 'playlist.m3u8'

const NAMES: Record<string, string> = {ar: 'العربية', en: 'English', fr: 'Français'}

/** A film as a player streams it: a playlist, and the files that it names. Nothing is encoded anew. */
export async function packHls(film: Uint8Array, captions: Captions[]) {
  const targets = new Map<string, InstanceType<typeof BufferTarget>>()
  const input = new Input({formats: ALL_FORMATS, source: new BufferSource(film)})
  const format = new HlsOutputFormat({
    segmentFormat: new CmafOutputFormat(),
    targetDuration: SEGMENT_SECONDS,
    mediaTimestampBase: 0,
  })
  // The output asks for a target for each path it writes. Keeping them in the map is what lets the
  // bytes be read afterwards.
  const target = new PathedTarget(MAIN, ({path}) => {
    const part = new BufferTarget()
    targets.set(path, part)
    return part
  })
  const conversion = await Conversion.init({input, output: new Output({format, target})})
  await conversion.execute()
  // This has to follow the conversion, which fills the buffers.
  const files = new Map(
    [...targets].map(([path, {buffer}]) => [path, new Uint8Array(buffer ?? new ArrayBuffer())]),
  )
  addCaptions(files, captions, await input.computeDuration())
  return files
}

function addCaptions(files: Map<string, Uint8Array>, captions: Captions[], seconds: number) {
  if (!captions.length) return
  const write = (path: string, lines: string[]) =>
    files.set(path, new TextEncoder().encode(`${lines.join('\n')}\n`))
  // HLS wants #EXTM3U as the first line, so it is set apart and the caption entries go in right
  // after it.
  const [head = '', ...rest] = new TextDecoder().decode(files.get(MAIN)).trim().split('\n')
  const entries = captions.map(({lang}) => {
    const told = `NAME="${NAMES[lang] ?? lang}",LANGUAGE="${lang}",DEFAULT=NO,AUTOSELECT=YES`
    return `#EXT-X-MEDIA:TYPE=SUBTITLES,GROUP-ID="captions",${told},URI="captions-${lang}.m3u8"`
  })
  // A player links captions to a stream by this group name, which must equal the GROUP-ID above.
  const streams = rest.map(line =>
    line.startsWith('#EXT-X-STREAM-INF:') ? `${line},SUBTITLES="captions"` : line,
  )
  write(MAIN, [head, ...entries, ...streams])
  for (const {lang, text} of captions) {
    files.set(`captions-${lang}.vtt`, text)
    // The whole caption file counts as one segment as long as the film. The target is rounded up
    // so that it is not shorter than the segment: 12.4 seconds give 13.
    write(`captions-${lang}.m3u8`, [
      '#EXTM3U',
      `#EXT-X-TARGETDURATION:${Math.ceil(seconds)}`,
      `#EXTINF:${seconds},`,
      `captions-${lang}.vtt`,
      '#EXT-X-ENDLIST',
    ])
  }
}
