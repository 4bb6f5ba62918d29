/*
 * Turns whatever view the reporter was looking at into the subject of a report.
 * `parseReportSubject` tries the kinds in order: a chat message by its `convoId`, an account by
 * its DID, then records by address and CID, with posts handed to `postSubject` for what they
 * contain. What fits none of these gives undefined.
 */
import type {PostView} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import {parseEmbed} from '@/lib/records/post'

/** What can be reported, by what the report has to name of it. */
export type ReportSubject =
  | {type: 'account'; did: string; nsid: string}
  | {type: RecordKind; uri: string; cid: string; nsid: string}
  | {type: 'post'; uri: string; cid: string; nsid: string; attributes: PostAttributes}
  | ChatSubject

type RecordKind = 'status' | 'list' | 'feed' | 'starterPack'

interface ChatSubject {
  type: 'convoMessage'
  convoId: string
  message: {id: string; sender: {did: string}}
}

/** What tells it from all others. */
export function idOfSubject(subject: ReportSubject): string {
  if (subject.type === 'convoMessage') return subject.message.id
  return subject.type === 'account' ? subject.did : subject.uri
}

interface PostAttributes {
  reply: boolean
  image: boolean
  video: boolean
  link: boolean
  quote: boolean
}

const ACCOUNTS = ['profileViewBasic', 'profileView', 'profileViewDetailed'].map(
  name => `app.zudi.actor.defs#${name}`,
)

const RECORDS: {[type: string]: [type: RecordKind, nsid: string] | undefined} = {
  'app.zudi.actor.defs#statusView': ['status', 'app.zudi.actor.status'],
  'app.zudi.graph.defs#listView': ['list', 'app.zudi.graph.list'],
  'app.zudi.feed.defs#generatorView': ['feed', 'app.zudi.feed.generator'],
  'app.zudi.graph.defs#starterPackView': ['starterPack', 'app.zudi.graph.starterPack'],
}

/** The subject of a report, told from a view by its own `$type`; nothing for what can't be reported. */
export function parseReportSubject(raw: unknown): ReportSubject | undefined {
  if (typeof raw !== 'object' || raw === null) return undefined
  // `type` comes after the spread, so a field of that name in the view can't replace it. The rest
  // is taken over unchecked.
  if ('convoId' in raw) return {...(raw as Omit<ChatSubject, 'type'>), type: 'convoMessage'}

  const {$type = '', did, uri, cid} = raw as {[field: string]: string | undefined}
  // Accounts have to be told before the next line, which turns away all that lacks a `uri` or
  // `cid`.
  if (did && ACCOUNTS.includes($type)) return {type: 'account', did, nsid: 'app.zudi.actor.profile'}
  if (!uri || !cid) return undefined
  if (isType(raw, 'app.zudi.feed.defs#postView')) return postSubject(raw)
  // A type that isn't in the table gives undefined here, and so does the function.
  const record = RECORDS[$type]
  return record && {type: record[0], nsid: record[1], uri, cid}
}

function postSubject({uri, cid, record, embed}: PostView): ReportSubject | undefined {
  if (!isType(record, 'app.zudi.feed.post')) return undefined
  const parsed = parseEmbed(embed)
  // A quote with media holds the two apart; any other embed stands for both. A post with pictures
  // alone thus gets `image` true and `quote` false.
  const [quote, media] =
    parsed.type === 'post_with_media' ? [parsed.view, parsed.media] : [parsed, parsed]
  const attributes = {
    reply: !!record.reply,
    image: media.type === 'images',
    video: media.type === 'video',
    link: media.type === 'link',
    quote: quote.type === 'post',
  }
  return {type: 'post', uri, cid, nsid: 'app.zudi.feed.post', attributes}
}
