import type {ConvoItem} from '@/lib/messages/items'
import {getMirvakExtensions} from '@/lib/messages/view'
import {useMirvakItems} from '@/state/messages/own/provider'
import {useProfilesQuery} from '@/state/people/queries/profile/query'
import type {Member} from '../message/context'
import {eventOf} from '../message/system-text'

/** Everybody whom a group's rows tell of, members or not. */
function peopleIn(items: readonly ConvoItem[]): Set<string> {
  const dids = new Set<string | undefined>()
  for (const item of items) {
    if (item.type === 'error') continue
    const {message} = item
    dids.add(message.sender.did)
    const embed = getMirvakExtensions(message)?.originalEmbed
    if (embed?.type !== 'system') continue
    const {actorDid, targetDid, addedDids = []} = eventOf({embed})
    for (const did of [actorDid, targetDid, ...addedDids]) dids.add(did)
  }
  dids.delete(undefined)
  return dids as Set<string>
}

/** The members and those who have left: what they said still stands there, under their names. */
export function useEverybody(members: readonly Member[]): readonly Member[] {
  const items = useMirvakItems() ?? []
  const isMember = new Set(members.map(({did}) => did))
  const gone = [...peopleIn(items)].filter(did => !isMember.has(did)).sort()
  const {data} = useProfilesQuery({handles: gone, maintainData: true})
  return gone.length && data ? [...members, ...data.profiles] : members
}
