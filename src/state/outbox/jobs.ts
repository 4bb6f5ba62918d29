import {isRecord} from '@/base/values'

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

/**
 * The kinds of jobs that can wait for a network. A feature adds its own (`declare module`) and says how they wait
 * (`registerJob`), in a module that src/shell/outbox/useOutbox.ts loads with the app.
 */
export interface Jobs {
  record: RecordJob
}
export type Kind = keyof Jobs
export type JobOf<AnyKind extends Kind> = Jobs[AnyKind]
export type Job = JobOf<Kind>

/** The network's service and the own backend: one that is away does not hold up what is for the other. */
export type Line = 'network' | 'own'

interface Rules<AnyJob extends Job> {
  line: Line
  /** The subject of a job, which takes the place of one that waits about the same. Else each stands for itself. */
  about?: (job: AnyJob) => string | undefined
  /** A job that another version of the app left behind may lack what this one needs. */
  isWhole?: (job: AnyJob) => boolean
  /** Where its screen is gone, its form still has it. The line takes it over, and finds that it is out. */
  hasForm?: boolean
}

const rules = new Map<string, Rules<never>>()

export function registerJob<AnyKind extends Kind>(kind: AnyKind, own: Rules<JobOf<AnyKind>>) {
  rules.set(kind, own)
}

const UNKNOWN: Rules<Job> = {line: 'own'}
export const rulesOf = ({kind}: Job) => (rules.get(kind) as Rules<Job> | undefined) ?? UNKNOWN

/** Whether one takes the place of the other: the same post, sale or text. */
export function isSameJob(one: Job, other: Job): boolean {
  const {about} = rulesOf(one)
  return one.kind === other.kind && about !== undefined && about(one) === about(other)
}

registerJob('record', {line: 'network'})

const isJob = <AnyJob extends {kind: string}>(value: unknown): value is AnyJob =>
  isRecord(value) && typeof value.kind === 'string'

/** A job as it was kept. The fields beside its kind are its own sender's to judge. */
export const readJob = <AnyJob extends {kind: string}>(value: unknown) =>
  isJob<AnyJob>(value) ? value : undefined
