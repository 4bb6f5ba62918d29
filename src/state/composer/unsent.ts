/*
 * Carries a piece of writing between the composer and the outbox: packed into a job on the way
 * out, unpacked on the way back.
 */
import {dropUnsent, type Unsent} from '@/state/outbox/outbox'
import {reopenWritten} from './composer'
import {packWritten, unpackWritten} from './pack'
import type {PostJob} from './post-job'
import {withoutEmpty} from './readiness'
import {soundIdOf} from './sound'
import {withAdditions} from './title'
import type {Written} from './written'
import './post-job'

export const postJob = (written: Written, place: Omit<PostJob, 'kind' | 'written'>): PostJob => ({
  kind: 'post',
  written: packWritten(written),
  ...place,
})

/** The thread as it goes out. */
export function threadOf(written: Written) {
  const {state, title} = written
  // A title of spaces alone counts as none here.
  const thread = withoutEmpty(state.thread, !!title?.trim())
  return withAdditions(thread, {title, hasSound: soundIdOf(written) !== undefined})
}

/** Takes it out of the line, and into the composer. */
export function editUnsent(did: string, {id, job: {written, replyTo}}: Unsent<PostJob>) {
  // The job holds `replyTo` beside the packed writing, so it returns to the options first.
  // Dropping comes last: if reopening throws, the job stays.
  reopenWritten(unpackWritten({...written, options: {...written.options, replyTo}}))
  dropUnsent(did, id)
}
