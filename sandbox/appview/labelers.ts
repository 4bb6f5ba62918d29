/*
 * Describes labeler services and acknowledges reports. A report is checked and answered with a
 * number, but its content isn't kept.
 */
import type {LabelerService} from '@/atproto/lexicon/labeler'
import {XrpcError} from '../http/errors'
import {isRecord} from '../http/fields'
import {account, type Family, guest} from '../http/xrpc'
import {typed} from '../world/repos'
import {labelerDetailed, labelerView} from './things'
import {viewerOf} from './viewer'

const getServices = guest(call => {
  const viewer = viewerOf(call)
  // An account has at most one service record, under the key `self`. DIDs without one are left out
  // instead of failing the request.
  const found = call.input
    .texts('dids')
    .flatMap(did => call.world.repos.get(`at://${did}/app.zudi.labeler.service/self`) ?? [])
    .map(record => typed<LabelerService>(record))
  return {
    views: found.map(labeler =>
      call.input.flag('detailed')
        ? {
            ...labelerDetailed(viewer, labeler),
            $type: 'app.zudi.labeler.defs#labelerViewDetailed' as const,
          }
        : {...labelerView(viewer, labeler), $type: 'app.zudi.labeler.defs#labelerView' as const},
    ),
  }
})

/**
 * The fields that must be strings for each kind of subject; a kind that isn't listed is refused.
 */
const SUBJECTS: Record<string, string[]> = {
  'com.atproto.admin.defs#repoRef': ['did'],
  'com.atproto.repo.strongRef': ['uri', 'cid'],
  'chat.zudi.convo.defs#messageRef': ['messageId', 'convoId', 'did'],
}

/**
 * Shared by all accounts and kept only while the module is loaded; the first report gets 1.
 */
let reports = 0

const createReport = account(({input, viewer}) => {
  const subject = input.record('subject')
  const fields = SUBJECTS[String(subject.$type)]
  // For an unknown kind `fields` is undefined, so the negated `every` is true and the request is
  // refused.
  if (!isRecord(subject) || !fields?.every(field => typeof subject[field] === 'string')) {
    throw new XrpcError('InvalidRequest', 'Invalid subject')
  }
  input.textOr('reason', '')
  return {
    id: ++reports,
    reasonType: input.text('reasonType'),
    reportedBy: viewer,
    createdAt: new Date().toISOString(),
  }
})

export const labelers: Family = {
  'app.zudi.labeler.getServices': getServices,
  'com.atproto.moderation.createReport': createReport,
}
