import {Mediabunny} from '../outside/mediabunny'

const {
  ALL_FORMATS,
  BufferSource,
  BufferTarget,
  EncodedAudioPacketSource,
  EncodedPacketSink,
  EncodedVideoPacketSource,
  Input,
  Mp4OutputFormat,
  Output,
} = Mediabunny

/** A part of a file, and its place in the new film. In seconds. */
export interface Part {
  id: string
  file: Uint8Array
  from: number
  to: number
  at: number
  /** Less than there is of it where it runs faster. */
  length: number
  isSilent: boolean
}

/** Why parts can't be joined, in words for whoever wanted it. */
export class JoinError extends Error {}

const open = ({file}: Part) => new Input({formats: ALL_FORMATS, source: new BufferSource(file)})

async function openPicture(part: Part) {
  const track = await open(part)
    .getPrimaryVideoTrack()
    .catch(() => null)
  const codec = track && (await track.getCodec())
  const decoderConfig = await track?.getDecoderConfig()
  if (!track || !codec || !decoderConfig) throw new JoinError('A file is not a video')
  const kind = `${codec} ${decoderConfig.codedWidth} ${decoderConfig.codedHeight}`
  const sink = new EncodedPacketSink(track)
  const key = (await sink.getKeyPacket(part.from)) ?? (await sink.getFirstPacket())
  if (!key) throw new JoinError('A file is not a video')
  return {part, codec, decoderConfig, kind, sink, key}
}

async function openSound(part: Part) {
  const track = await open(part)
    .getPrimaryAudioTrack()
    .catch(() => null)
  const codec = track && (await track.getCodec())
  const decoderConfig = await track?.getDecoderConfig()
  if (!track || !codec || !decoderConfig) return
  const kind = `${codec} ${decoderConfig.sampleRate} ${decoderConfig.numberOfChannels}`
  return {part, codec, decoderConfig, kind, sink: new EncodedPacketSink(track)}
}

/** Left free at the end of a part, for the pictures from which the next one is drawn. In seconds. */
const ROOM = 0.005

const endOf = ({at, length}: Part) => at + length

/**
 * One film out of parts of others, each in its place. It copies and encodes nothing, so one sound is heard
 * at a time: an added one in place of the film's own, and the later one of two. Of films that can't follow
 * each other, because they differ in size or kind, the last part stands alone. `leftOut` tells what is
 * missing for such reasons.
 */
export async function join(films: Part[], added: Part[]) {
  const all = await Promise.all(films.map(openPicture))
  const last = all.at(-1)
  if (!last) throw new JoinError('There is no video in it')
  const pictures = all.every(({kind}) => kind === last.kind) ? all : [last]
  const leftOut = all.filter(one => !pictures.includes(one)).map(({part}) => `${part.id}: size`)
  const begin = pictures.length < all.length ? last.part.at : 0

  // Each lies over those before it.
  const loud = [...pictures.map(({part}) => part), ...added].filter(({isSilent}) => !isSilent)
  const sounds = (await Promise.all(loud.map(openSound))).filter(sound => !!sound)
  // No browser plays a film with a plain recording.
  const coded = sounds.filter(({codec}) => !codec.startsWith('pcm'))
  const lead = coded.find(({part}) => added.includes(part)) ?? coded[0]
  const heard = sounds.filter(({kind, part}) => {
    const isAtPace = Math.abs(part.to - part.from - part.length) < 0.001
    if (kind === lead?.kind && isAtPace) return true
    leftOut.push(`${part.id}: sound`)
    return false
  })

  const target = new BufferTarget()
  const output = new Output({format: new Mp4OutputFormat({fastStart: 'in-memory'}), target})
  const seen = new EncodedVideoPacketSource(last.codec)
  output.addVideoTrack(seen)
  const sounding = lead && heard.length ? new EncodedAudioPacketSource(lead.codec) : undefined
  if (sounding) output.addAudioTrack(sounding)
  await output.start()

  for (const {part, sink, key, decoderConfig} of pictures) {
    const pace = (part.to - part.from) / part.length
    for await (const packet of sink.packets(key)) {
      const since = (packet.timestamp - part.from) / pace
      const duration = packet.duration / pace
      if (since >= part.length - ROOM) break
      // The first picture is drawn from those before it: they fly past, a second in a millisecond.
      const passed = since + duration > 0 ? Math.max(0, since) : since / 1000
      const timestamp = part.at - begin + passed
      await seen.add(packet.clone({timestamp, duration}), {decoderConfig})
    }
  }
  const edges = [begin, ...heard.flatMap(({part}) => [part.at, endOf(part)])]
    .filter(edge => edge >= begin)
    .sort((one, other) => one - other)
  for (const [index, end] of edges.entries()) {
    const start = edges[index - 1] ?? end
    const over = heard.filter(({part}) => part.at <= start && endOf(part) >= end)
    const top = over.at(-1)
    if (!top || end - start < 0.001) continue
    for (const {part} of over.slice(0, -1)) leftOut.push(`${part.id}: sound under ${top.part.id}`)
    const from = top.part.from + start - top.part.at
    const opening = (await top.sink.getPacket(from)) ?? (await top.sink.getFirstPacket())
    for await (const packet of top.sink.packets(opening ?? undefined)) {
      const passed = packet.timestamp - from
      if (passed >= end - start) break
      if (passed < 0) continue
      const timestamp = start - begin + passed
      await sounding?.add(packet.clone({timestamp}), {decoderConfig: top.decoderConfig})
    }
  }
  await output.finalize()
  return {bytes: new Uint8Array(target.buffer ?? new ArrayBuffer()), leftOut: [...new Set(leftOut)]}
}
