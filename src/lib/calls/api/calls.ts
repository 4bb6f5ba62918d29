import {having, id, list, need, number, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, replyOf, unwrap} from '@/lib/api/mirvak/client'
import {idInPath} from '@/lib/api/mirvak/request'

const CALLS = '/api/v1/calls'

const callPath = (callSessionId: string, what: string) =>
  `${CALLS}/${idInPath(callSessionId)}/${what}`

export type CallType = 'audio' | 'video'

/** What the backend knows of the call that one is in, or that rings. */
export interface ActiveCallRecord {
  id: string
  status: string
  caller_did: string
  conversation_id?: string
  callerName?: string
  callerHandle?: string
  callerAvatar?: string
  call_type?: string
  scope?: string
  group_name?: string
}

const readActiveCallRecord = row<ActiveCallRecord>({
  id: need(id),
  status: need(text),
  caller_did: need(text),
  conversation_id: id,
  callerName: text,
  callerHandle: text,
  callerAvatar: text,
  call_type: text,
  scope: text,
  group_name: text,
})

export const getActiveCall = (client = getMirvakApiClient()) =>
  client.get(`${CALLS}/active`).then(replyOf(having({activeCall: readActiveCallRecord})))

export async function placeCall(
  input: {recipientDid: string; callType: CallType; requestKey: string},
  client = getMirvakApiClient(),
) {
  return unwrap(await client.post(CALLS, input), having({callSessionId: need(id)})).callSessionId
}

/** "busy" for somebody who talks to others, nothing for a plain no. */
export const rejectCall = (callSessionId: string, reason?: 'busy', client = getMirvakApiClient()) =>
  client.post(callPath(callSessionId, 'reject'), {reason})

/** Takes a call up. Fails where it is over by now. */
export const answerCall = async (callSessionId: string, client = getMirvakApiClient()) =>
  unwrap(await client.post(callPath(callSessionId, 'answer'), {}))

export const endCall = (callSessionId: string, client = getMirvakApiClient()) =>
  client.post(callPath(callSessionId, 'end'), {})

interface IceAnswer {
  iceServers?: RTCIceServer[]
  /** In seconds. */
  ttl?: number
}

const readIceServer = having({
  urls: need((value: unknown) => text(value) ?? list(text)(value)),
  username: text,
  credential: text,
})

const readIceAnswer = row<IceAnswer>({iceServers: list(readIceServer), ttl: number})

/** The servers that help two phones to find each other, and how long they do. */
export const askIceServers = (client = getMirvakApiClient()) =>
  client.get(`${CALLS}/ice-servers`).then(replyOf(readIceAnswer))

/** None is an answer, too. */
export async function getIceServers(client = getMirvakApiClient()): Promise<RTCIceServer[]> {
  const told = unwrap(await askIceServers(client))
  return (told?.iceServers ?? []).filter(({urls}) => urls?.length)
}
