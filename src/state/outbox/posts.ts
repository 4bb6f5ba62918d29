/*
 * Turns a composed thread into a job that can wait in the outbox, and a waiting job back into an
 * open composer.
 */
import {reopenWritten} from '@/state/composer/composer'
import {packWritten, unpackWritten} from '@/state/composer/pack'
import {withoutEmpty} from '@/state/composer/readiness'
import {soundIdOf} from '@/state/composer/sound'
import {withAdditions} from '@/state/composer/title'
import type {Written} from '@/state/composer/written'
import type {PostJob} from './jobs'
import {dropUnsent, type Unsent} from './outbox'

export const postJob = (written: Written, place: Omit<PostJob, 'kind' | 'written'>): PostJob => ({
  kind: 'post',
  written: packWritten(written),
  ...place,
})

/** The thread as it goes out. */
export function threadOf(written: Written) {
  const {state, title} = written
  // A title of nothing but spaces counts as no title here, since trim leaves an empty string.
  const thread = withoutEmpty(state.thread, !!title?.trim())
  return withAdditions(thread, {title, hasSound: soundIdOf(written) !== undefined})
}

/** Takes it out of the line, and into the composer. */
export function editUnsent(did: string, {id, job: {written, replyTo}}: Unsent<PostJob>) {
  // The reply target is kept on the job, so it goes back into the options before unpacking.
  // Dropping comes last: if reopening throws, the job is still in line.
  reopenWritten(unpackWritten({...written, options: {...written.options, replyTo}}))
  dropUnsent(did, id)
}
