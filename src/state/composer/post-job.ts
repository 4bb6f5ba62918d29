import {registerJob} from '@/state/outbox/jobs'
import type {ComposerOpts} from './composer'
import type {PackedWritten} from './pack'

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

declare module '@/state/outbox/jobs' {
  interface Jobs {
    post: PostJob
  }
}

registerJob('post', {
  line: 'network',
  about: ({written}) => written.thread.posts[0]?.id,
  isWhole: ({from, written}) => Boolean(from && written?.thread?.posts?.length),
  hasForm: true,
})
