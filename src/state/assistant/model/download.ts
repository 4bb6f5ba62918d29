import {openTransfer, type Transfer} from '@/platform/large-files'
import {PlatformInfo} from '@/platform/platform-info'
import {
  absolutePath,
  excludeFromBackup,
  fileBytes,
  freeBytes,
  relativePathFor,
  removeFile,
} from './files'
import {isSafeAddress, type ModelSpec} from './manifest'

export type DownloadResult =
  {path: string; sha256?: string} | {reason: string; error: string; resumeData?: string}

interface Hooks {
  /** From here it could go on. */
  onCheckpoint: (resumeData: string) => void
  /** The file is whole, and now it is checked. */
  onVerifying: () => void
}

/** What the phone itself still needs beside the file. */
const SPARE = 200_000_000
const CHECKPOINT_EVERY = 16_000_000

/** The file's SHA-256; nothing when the phone can't tell. */
export const sha256OfFile = (path: string): Promise<string | null> =>
  PlatformInfo.sha256File(path).catch(() => null)

/** Fetches one model's file, once. What is not the very file that was announced goes. */
export class Download {
  private transfer?: Transfer
  private wish?: 'paused' | 'cancelled'
  private isWhole = false
  private readonly path: string
  private end = (_: 'cancelled') => {}
  private readonly ended = new Promise<'cancelled'>(resolve => {
    this.end = resolve
  })

  constructor(private readonly spec: ModelSpec) {
    this.path = absolutePath(relativePathFor(spec))
  }

  async run(
    onProgress: (progress: {bytes: number; total: number}) => void,
    resumeData: string | undefined,
    hooks: Hooks,
  ): Promise<DownloadResult> {
    const result = await this.fetch(onProgress, Number(resumeData) || 0, hooks).catch(
      (error: unknown) => ({
        reason: this.wish ?? 'failed',
        error: error instanceof Error ? error.message : String(error),
      }),
    )
    if ('path' in result) return result
    if (['cancelled', 'space', 'mismatch'].includes(result.reason)) removeFile(this.path)
    const bytes = fileBytes(this.path)
    return result.reason === 'paused' && bytes ? {...result, resumeData: String(bytes)} : result
  }

  private async fetch(
    onProgress: (progress: {bytes: number; total: number}) => void,
    from: number,
    {onCheckpoint, onVerifying}: Hooks,
  ): Promise<DownloadResult> {
    const {spec, path} = this
    if (!isSafeAddress(spec.url)) return {reason: 'mismatch', error: 'no safe address'}
    if (!spec.sha256) return {reason: 'mismatch', error: 'no digest'}
    // The app may have ended while a whole file was being checked.
    if (fileBytes(path) !== spec.bytes) {
      if (freeBytes() < spec.bytes - from + SPARE) return {reason: 'space', error: 'space'}
      let next = from + CHECKPOINT_EVERY
      this.transfer = openTransfer(spec.url, path, bytes => {
        if (this.wish) return
        onProgress({bytes, total: spec.bytes})
        if (bytes < next) return
        next = bytes + CHECKPOINT_EVERY
        onCheckpoint(String(bytes))
      })
      // A cancelled transfer may never come to an end.
      const isDone = await Promise.race([this.transfer.run(from), this.ended])
      if (this.wish || !isDone) return {reason: this.wish ?? 'paused', error: ''}
    }
    this.isWhole = true
    onVerifying()
    const bytes = fileBytes(path)
    if (bytes !== spec.bytes) return {reason: 'mismatch', error: `${bytes} bytes`}
    excludeFromBackup(path)
    const sha256 = await Promise.race([sha256OfFile(path), this.ended])
    if (this.wish === 'cancelled') return {reason: 'cancelled', error: ''}
    if (sha256 !== spec.sha256) return {reason: 'mismatch', error: sha256 ?? 'unreadable'}
    return {path: relativePathFor(spec), sha256}
  }

  /** A file that is whole already is checked to the end. */
  pause() {
    if (this.wish || this.isWhole) return
    this.wish = 'paused'
    this.transfer?.pause()
  }

  cancel() {
    this.wish = 'cancelled'
    this.transfer?.cancel()
    this.end('cancelled')
  }
}
