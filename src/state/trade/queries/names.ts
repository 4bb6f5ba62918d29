import type {QueryClient} from '@tanstack/react-query'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {isRecord} from '@/base/values'
import {isSamePicture, registerFaceKeeper} from '@/state/cache/profile-shadow'

/** Marks the queries of the marketplace: what they hold names its sellers and buyers. */
export const NAMES_PEOPLE = {namesPeople: true}

const SIDES = ['seller', 'buyer']

/** The same value, or a copy in which the account goes by its new name. */
function renamed<T>(value: T, profile: AnyProfileView): T
function renamed(value: unknown, profile: AnyProfileView): unknown {
  if (Array.isArray(value)) {
    const next = value.map(one => renamed(one, profile))
    return next.some((one, at) => one !== value[at]) ? next : value
  }
  if (!isRecord(value)) return value
  const changes: Record<string, unknown> = {}
  const put = (name: string, next: unknown) => {
    if (next !== value[name]) changes[name] = next
  }
  for (const [name, part] of Object.entries(value)) {
    // Most of it is texts and figures.
    if (typeof part === 'object') put(name, renamed(part, profile))
  }
  for (const side of SIDES) {
    if (value[`${side}Did`] !== profile.did || !(`${side}Handle` in value)) continue
    put(`${side}Handle`, profile.handle)
    put(`${side}DisplayName`, profile.displayName || undefined)
    const picture = `${side}Avatar`
    if (picture in value && !isSamePicture(value[picture] as string | undefined, profile.avatar)) {
      put(picture, profile.avatar)
    }
  }
  return Object.keys(changes).length ? {...value, ...changes} : value
}

registerFaceKeeper((queryClient: QueryClient, profile) => {
  for (const query of queryClient.getQueryCache().findAll({
    predicate: ({meta}) => meta?.namesPeople === true,
  })) {
    const data = renamed(query.state.data, profile)
    // It is as old as it was.
    if (data !== query.state.data) query.setState({data})
  }
})
