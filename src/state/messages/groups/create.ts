import {useQueryClient} from '@tanstack/react-query'
import {MirvakApiError, unwrap} from '@/lib/api/mirvak/client'
import {createKeyed} from '@/lib/api/mirvak/request'
import {
  addMembers,
  changeConversation,
  createGroupConversation,
  getConversation,
  removeMember,
} from '@/lib/messages/api/conversations'
import type {MirvakConversation} from '@/lib/messages/api/types'
import {memberKey} from '@/lib/messages/merge'
import {keepIntent} from '@/state/kept-intents'
import {
  RQUERY_MIRVAK_CONVOS_KEY,
  readOwnConversations,
  rereadOwnConversations,
  useMirvakConversationsQuery,
} from '@/state/messages/own/conversations'
import {ownerNow} from '@/state/session/current-account'
import {surelyGone, useNewSince, useSureCreation} from '@/state/trade/queries/sure'

interface NewGroup {
  members: readonly {did: string}[]
  name: string
  description: string
}

const create = createKeyed(createGroupConversation, keepIntent('group'))

const wishOf = ({members, name, description}: NewGroup) => ({
  members: members.map(({did}) => did),
  name: name.trim(),
  description: description.trim() || undefined,
})
type Wish = ReturnType<typeof wishOf>

/** Makes a group of those who were picked, in that order. */
export async function createGroup(wish: Wish): Promise<MirvakConversation> {
  const {success, data, error} = await create(wish)
  if (success && data) return data
  if (error?.message) throw new MirvakApiError(error.message, 400, error.code)
  throw new Error('Failed to create group')
}

const others = (members: MirvakConversation['members']) =>
  members.map(({did}) => did).filter(did => did !== ownerNow())

/** Gives the group that stands the name and the people of the wish. */
async function change({id, ...made}: MirvakConversation, {members, name, description = ''}: Wish) {
  // Its people read of each change.
  const changes = {
    ...(name !== made.name && {name}),
    ...(description !== (made.description ?? '') && {description}),
  }
  if (Object.keys(changes).length) await changeConversation(id, changes)
  const inside = others(unwrap(await getConversation(id)).members)
  const missing = members.filter(did => !inside.includes(did))
  if (missing.length) await addMembers(id, missing)
  const remove = surelyGone((did: string) => removeMember(id, did))
  for (const did of inside.filter(one => !members.includes(one))) await remove(did)
  return unwrap(await getConversation(id))
}

/** For the dialog that makes one. */
export function useSureCreateGroup() {
  const queryClient = useQueryClient()
  const isNew = useNewSince(useMirvakConversationsQuery().data)
  const {mutateAsync} = useSureCreation(
    'new group',
    {mutateAsync: createGroup, isPending: false},
    create.looks(async ({members, name}, sentAt?: number) => {
      const people = memberKey([ownerNow(), ...members].map(did => ({did})))
      return (await readOwnConversations()).find(
        one =>
          one.type === 'group' &&
          one.name === name &&
          memberKey(one.members) === people &&
          isNew(one, sentAt),
      )
    }),
    change,
    [RQUERY_MIRVAK_CONVOS_KEY],
  )
  return async (group: NewGroup) => {
    const made = await mutateAsync(wishOf(group))
    void rereadOwnConversations(queryClient, ownerNow())
    return made
  }
}
