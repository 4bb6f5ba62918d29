import type {ProgressReport} from '@/lib/library/api/types'
import type {ComposerOpts} from '@/state/composer/composer'
import type {PackedWritten} from '@/state/composer/pack'

/** A record of the account that is written, or taken back. Its key is chosen when it is done. */
export interface RecordJob {
  kind: 'record'
  collection: string
  rkey: string
  /** Nothing where the record is taken back. */
  record?: object
  /** The post that shows it. */
  postUri: string
}

/** A post, a thread, a reply or a comment. */
export interface PostJob {
  kind: 'post'
  written: PackedWritten
  langs?: string[]
  /** The post that is answered. */
  replyTo?: ComposerOpts['replyTo']
  /** Where it was written: what is written there, or the post whose comments are open. */
  from: {writtenAt: string} | {commentsOf: string}
}

/** The seller's yes to an order or a booking. */
export interface ConfirmJob {
  kind: 'confirm'
  sale: 'order' | 'booking'
  saleId: string
}

/** That a post or a story uses a sound, whose page shows it from then on. */
export interface SoundJob {
  kind: 'sound'
  soundId: string
  input: {postUri: string} | {storyId: string}
}

/** How far somebody has read in a text of the library. */
export interface ReadingJob {
  kind: 'reading'
  report: ProgressReport
}

export type Job = RecordJob | PostJob | ConfirmJob | SoundJob | ReadingJob
export type Kind = Job['kind']
export type JobOf<AnyKind extends Kind> = Extract<Job, {kind: AnyKind}>

/** Whether one takes the place of the other: the same post, sale or text. */
export function isSameJob(one: Job, other: Job): boolean {
  if (one.kind === 'post') {
    return other.kind === 'post' && firstOf(one) === firstOf(other)
  }
  if (one.kind === 'reading') {
    return other.kind === 'reading' && one.report.documentSlug === other.report.documentSlug
  }
  return (
    one.kind === 'confirm' &&
    other.kind === 'confirm' &&
    one.sale === other.sale &&
    one.saleId === other.saleId
  )
}

const firstOf = ({written}: PostJob) => written.thread.posts[0]?.id
