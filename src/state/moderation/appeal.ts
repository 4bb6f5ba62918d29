import type {Agent} from '@/atproto/agent'
import type {Label} from '@/atproto/lexicon/label'
import type {useLabelSubject} from '@/state/moderation/label-info'

type Subject = ReturnType<typeof useLabelSubject>['subject']

/** Sends an objection to the labeler that placed the label. */
export function appealLabel(agent: Agent, label: Label, subject: Subject, reason: string) {
  const typed = subject.did
    ? {$type: 'com.atproto.admin.defs#repoRef' as const, did: subject.did}
    : {$type: 'com.atproto.repo.strongRef' as const, uri: subject.uri!, cid: subject.cid!}
  const report = {reasonType: 'tools.ozone.report.defs#reasonAppeal', subject: typed, reason}
  return agent.createModerationReport(report, {
    headers: {'atproto-proxy': `${label.src}#atproto_labeler`},
  })
}
