import type {Input, Output} from '@/atproto/lexicon/methods'
import {withForeignBlobsFixed} from '@/lib/api/mirvak/blobHosts'
import {MIRVAK_APPVIEW_SERVICE} from '@/lib/constants'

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
  ask<Output<Thread>>('getPostThreadV2', {
    anchor,
    below,
    branchingFactor,
    above,
    sort: sort || undefined,
    viewerDid,
  })

/** The replies to a post that are kept apart from its thread. */
export const getPostThreadOtherV2ViaAppview = ({anchor}: Input<OtherReplies>, viewerDid?: string) =>
  ask<Output<OtherReplies>>('getPostThreadOtherV2', {anchor, viewerDid})

async function ask<Answer>(method: string, params: Record<string, unknown>): Promise<Answer> {
  const query = new URLSearchParams()
  for (const [name, value] of Object.entries(params)) {
    if (value !== undefined && value !== null) query.append(name, String(value))
  }
  const base = MIRVAK_APPVIEW_SERVICE.replace(/\/+$/, '')
  const response = await fetch(`${base}/xrpc/app.zudi.unspecced.${method}?${query}`, {
    headers: {accept: 'application/json'},
  })
  if (!response.ok) throw new Error(`${method} failed: ${response.status}`)
  return (await withForeignBlobsFixed(response)).json()
}
