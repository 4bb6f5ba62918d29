import {registerJob} from '@/state/outbox/jobs'

/** That a post or a story uses a sound, whose page shows it from then on. */
interface SoundJob {
  kind: 'sound'
  soundId: string
  input: {postUri: string} | {storyId: string}
}

declare module '@/state/outbox/jobs' {
  interface Jobs {
    sound: SoundJob
  }
}

registerJob('sound', {line: 'own'})

export type SoundUse = Omit<SoundJob, 'kind'>

export const soundJob = (use: SoundUse): SoundJob => ({kind: 'sound', ...use})
