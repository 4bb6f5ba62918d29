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

/** A part of a film, in seconds. */
export interface Window {
  film: Uint8Array
  from: number
  to: number
}

/** Why windows can't be joined, in words for whoever wanted it. */
export class JoinError extends Error {}

const sizeOf = ({codec, decoderConfig}: Awaited<ReturnType<typeof open>>) =>
  `${codec} ${decoderConfig.codedWidth} ${decoderConfig.codedHeight}`

async function open({film, from, to}: Window) {
  const input = new Input({formats: ALL_FORMATS, source: new BufferSource(film)})
  const picture = await input.getPrimaryVideoTrack().catch(() => null)
  const codec = picture && (await picture.getCodec())
  const decoderConfig = await picture?.getDecoderConfig()
  if (!picture || !codec || !decoderConfig) throw new JoinError('A file is not a video')
  const sound = await input.getPrimaryAudioTrack()
  const soundCodec = sound && (await sound.getCodec())
  const soundConfig = (await sound?.getDecoderConfig()) ?? undefined
  return {from, length: to - from, picture, codec, decoderConfig, sound, soundCodec, soundConfig}
}

/**
 * One film out of parts of others. It copies pictures and encodes none, so each part begins at the key
 * picture before its start; its length is exact. Of films that can't follow each other so, because they
 * differ in size or kind, the last part stands alone.
 */
export async function join(windows: Window[]): Promise<Uint8Array> {
  const all = await Promise.all(windows.map(open))
  const last = all.at(-1)
  if (!last) throw new JoinError('There is no video in it')
  const parts = all.every(part => sizeOf(part) === sizeOf(last)) ? all : [last]
  const [first = last] = parts

  const target = new BufferTarget()
  const output = new Output({format: new Mp4OutputFormat({fastStart: 'in-memory'}), target})
  const pictures = new EncodedVideoPacketSource(first.codec)
  output.addVideoTrack(pictures)
  // What is encoded in another way than the first sound stays silent.
  const {soundCodec} = parts.find(part => part.soundCodec) ?? {}
  const sounds = soundCodec ? new EncodedAudioPacketSource(soundCodec) : undefined
  if (sounds) output.addAudioTrack(sounds)
  await output.start()

  let at = 0
  for (const {from, length, picture, decoderConfig, sound, soundConfig, ...part} of parts) {
    const sink = new EncodedPacketSink(picture)
    const key = (await sink.getKeyPacket(from)) ?? (await sink.getFirstPacket())
    if (!key) throw new JoinError('A file is not a video')
    const start = key.timestamp
    for await (const packet of sink.packets(key)) {
      if (packet.timestamp >= start + length - 0.001) break
      const timestamp = packet.timestamp - start + at
      await pictures.add(packet.clone({timestamp}), {decoderConfig})
    }
    if (sounds && sound && part.soundCodec === soundCodec) {
      const heard = new EncodedPacketSink(sound)
      const opening = (await heard.getPacket(start)) ?? (await heard.getFirstPacket())
      for await (const packet of heard.packets(opening ?? undefined)) {
        if (packet.timestamp >= start + length) break
        if (packet.timestamp < start) continue
        const timestamp = packet.timestamp - start + at
        await sounds.add(packet.clone({timestamp}), {decoderConfig: soundConfig})
      }
    }
    at += length
  }
  await output.finalize()
  return new Uint8Array(target.buffer ?? new ArrayBuffer())
}
