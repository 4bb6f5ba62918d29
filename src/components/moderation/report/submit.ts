import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useMutation} from '@tanstack/react-query'
import type {ModerationReport} from '@/atproto/lexicon/server'
import {MIRVAK_LABELER_DID, RIZAZAD_MOD_SERVICE_HEADERS} from '@/atproto/services'
import {
  NEW_TO_OLD_REASONS_MAP,
  ZUDI_LABELER_ONLY_REPORT_REASONS,
} from '@/lib/moderation/report-reasons'
import type {ReportSubject} from '@/lib/moderation/report-subject'
import {useAgent} from '@/state/session'
import type {Labeler, ReportState} from './state'

const [NETWORK_LABELER] = RIZAZAD_MOD_SERVICE_HEADERS['atproto-proxy'].split('#')

/** Who gets a report for this reason: the app's own labeler, if it takes it. */
export function labelerFor(reason: string, labelers: readonly Labeler[]): Labeler | undefined {
  const only = ZUDI_LABELER_ONLY_REPORT_REASONS.has(reason)
  const takes = ({creator, reasonTypes}: Labeler) =>
    only
      ? creator.did === NETWORK_LABELER
      : !reasonTypes ||
        reasonTypes.includes(reason) ||
        reasonTypes.includes(NEW_TO_OLD_REASONS_MAP[reason])
  const fitting = labelers.filter(takes)
  return fitting.find(({creator}) => creator.did === MIRVAK_LABELER_DID) ?? fitting[0]
}

/** The reason by the name that the labeler knows: the older one only where it lists no other. */
export function reasonTypeFor(reason: string, {reasonTypes = []}: Labeler): string {
  const older = NEW_TO_OLD_REASONS_MAP[reason]
  return reasonTypes.includes(older) && !reasonTypes.includes(reason) ? older : reason
}

function subjectOf(subject: ReportSubject): ModerationReport['subject'] {
  switch (subject.type) {
    case 'account':
      return {$type: 'com.atproto.admin.defs#repoRef', did: subject.did}
    case 'convoMessage': {
      const {convoId, message} = subject
      const ref = {messageId: message.id, convoId, did: message.sender.did}
      return {$type: 'chat.zudi.convo.defs#messageRef', ...ref}
    }
    default:
      return {$type: 'com.atproto.repo.strongRef', uri: subject.uri, cid: subject.cid}
  }
}

export function useSubmitReportMutation() {
  const agent = useAgent()
  return useMutation({
    async mutationFn({subject, state}: {subject: ReportSubject; state: ReportState}) {
      const {selectedOption: option, selectedLabeler: labeler, details} = state
      if (!option) throw new Error(i18n._(msg`Please choose a reason`))
      if (!labeler) throw new Error(i18n._(msg`Please choose who is to get the report`))
      const report: ModerationReport = {
        reasonType: reasonTypeFor(option.reason, labeler),
        subject: subjectOf(subject),
        ...(details && {reason: details}),
      }
      await agent.createModerationReport(report, {
        headers: {'atproto-proxy': `${labeler.creator.did}#atproto_labeler`},
      })
    },
  })
}
