import {leaveComposer} from '@/state/composer/composer'
import {getWritten} from '@/state/composer/written'
import {unsentOf} from '@/state/outbox/outbox'
import {emptyComment} from '@/state/posts/comments/unsent'
import {showLikes} from '@/state/posts/show-like'

/**
 * The app can end, or others take their turn, while something is on its way: then it stands in the line,
 * and in its own form still. The line has it, so that nobody sends it twice.
 */
export function takeOver(did: string) {
  showLikes(did)
  for (const {job} of unsentOf(did, 'post')) {
    const {from, written} = job
    const [first] = written.thread.posts
    if ('commentsOf' in from) {
      const {text = '', embed} = first ?? {}
      const hasMedia = !!embed?.media
      emptyComment(from.commentsOf, {
        text,
        hasMedia,
        answered: job.replyTo?.uri ?? from.commentsOf,
      })
    } else if (getWritten(from.writtenAt)?.state.thread.posts[0]?.id === first?.id) {
      leaveComposer(from.writtenAt)
    }
  }
}
