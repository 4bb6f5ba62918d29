/*
 * Asks the AppView for a thread, or for the replies kept apart from it. Both exported functions
 * pass their parameters to `ask`, which builds the query, sends it and checks the answer. A caller
 * gets a complete answer or an error, never an empty result.
 */
import {readAnswer} from '@/atproto/lexicon/answers'
import type {Input, Output} from '@/atproto/lexicon/methods'
import {MIRVAK_APPVIEW_SERVICE} from '@/atproto/services'
import {fetchWithin} from '@/base/fetch-within'
import {withForeignBlobsFixed} from '@/lib/api/mirvak/blobHosts'

type Thread = 'app.zudi.unspecced.getPostThreadV2'
type OtherReplies = 'app.zudi.unspecced.getPostThreadOtherV2'

export type ThreadParams = Pick<
  Input<Thread>,
  'anchor' | 'below' | 'branchingFactor' | 'above' | 'sort'
>

/** A thread as the own AppView has it. It is asked without credentials, and told who reads. */
export const getPostThreadV2ViaAppview = (
  {anchor, below, branchingFactor, above, sort}: ThreadParams,
  viewerDid?: string,
) =>
  ask('app.zudi.unspecced.getPostThreadV2', {
    anchor,
    below,
    branchingFactor,
    above,
    sort: sort || undefined,
    viewerDid,
  })

/** The replies to a post that are kept apart from its thread. */
export const getPostThreadOtherV2ViaAppview = ({anchor}: Input<OtherReplies>, viewerDid?: string) =>
  ask('app.zudi.unspecced.getPostThreadOtherV2', {anchor, viewerDid})

async function ask<Id extends Thread | OtherReplies>(
  id: Id,
  params: Record<string, unknown>,
): Promise<Output<Id>> {
  const query = new URLSearchParams()
  for (const [name, value] of Object.entries(params)) {
    // Without this check, a missing value would be sent as the text "undefined". Zero and false do
    // go out, so `below: 0` becomes `below=0`.
    if (value !== undefined && value !== null) query.append(name, String(value))
  }
  // Slashes at the end are cut, as the path below brings its own.
  const base = MIRVAK_APPVIEW_SERVICE.replace(/\/+$/, '')
  const response = await fetchWithin(`${base}/xrpc/${id}?${query}`, withForeignBlobsFixed, {
    headers: {accept: 'application/json'},
  })
  const method = id.split('.').pop()
  if (!response.ok) throw new Error(`${method} failed: ${response.status}`)
  const answer = readAnswer(id, await response.json())
  // A successful status isn't enough: a body that `readAnswer` gives nothing for counts as a
  // failure too.
  if (!answer) throw new Error(`${method} failed: no thread`)
  return answer
}
