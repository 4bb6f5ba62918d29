import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {parseAtUri} from '@/atproto/ids/at-uri'
import {isXrpcError} from '@/atproto/xrpc'
import {kindOf} from '@/lib/errors/kinds'
import {cleanError} from '@/lib/errors/texts'
import {type FeedDescriptor, parseFeed} from '@/lib/feeds/api/descriptor'

/** Why a feed could not be loaded, as far as a reader can make something of it. */
export enum KnownError {
  Block = 'Block',
  FeedgenDoesNotExist = 'FeedgenDoesNotExist',
  FeedgenMisconfigured = 'FeedgenMisconfigured',
  FeedgenBadResponse = 'FeedgenBadResponse',
  FeedgenOffline = 'FeedgenOffline',
  FeedgenUnknown = 'FeedgenUnknown',
  FeedSignedInOnly = 'FeedSignedInOnly',
  FeedTooManyRequests = 'FeedTooManyRequests',
  Unknown = 'Unknown',
}

/** What the services say of a feed generator that fails. */
const FEEDGEN_TEXTS: [string, KnownError][] = [
  ['could not find feed', KnownError.FeedgenDoesNotExist],
  ['feed unavailable', KnownError.FeedgenOffline],
  ['invalid did document', KnownError.FeedgenMisconfigured],
  ['could not resolve did document', KnownError.FeedgenMisconfigured],
  ['invalid feed generator service details in did document', KnownError.FeedgenMisconfigured],
  ['invalid response', KnownError.FeedgenBadResponse],
]

export function detectKnownError(feedDesc: FeedDescriptor, error: unknown): KnownError | undefined {
  if (!error) return
  if (isXrpcError(error, 'BlockedActor', 'BlockedByActor')) return KnownError.Block
  if (kindOf(error) === 'too-fast') return KnownError.FeedTooManyRequests
  const text = String(error)
  if (text.includes(KnownError.FeedSignedInOnly)) return KnownError.FeedSignedInOnly
  if (parseFeed(feedDesc).kind !== 'feedgen') return KnownError.Unknown
  const [, known] = FEEDGEN_TEXTS.find(([part]) => text.includes(part)) ?? []
  return known ?? KnownError.FeedgenUnknown
}

/** The error in words for the reader. */
export function feedErrorText(error: unknown): string {
  return String(error).includes(KnownError.FeedSignedInOnly)
    ? i18n._(msg`This feed is for signed-in readers only.`)
    : cleanError(error)
}

/** What a feed generator says of a failure is English, and for those who build feeds. */
export function feedgenErrorText(error: unknown): string {
  const kind = kindOf(error)
  return kind === 'offline' || kind === 'trouble'
    ? cleanError(error)
    : i18n._(msg`Something went wrong while this feed was loading.`)
}

export function safeParseFeedgenUri(uri: string): {ownerDid: string; rkey: string} {
  const {host: ownerDid = '', rkey = ''} = parseAtUri(uri) ?? {}
  return {ownerDid, rkey}
}
