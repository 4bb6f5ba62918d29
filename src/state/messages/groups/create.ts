import {MirvakApiError} from '@/lib/api/mirvak/client'
import {createKeyed} from '@/lib/api/mirvak/request'
import {createGroupConversation} from '@/lib/messages/api/conversations'
import type {MirvakConversation} from '@/lib/messages/api/types'
import {keepIntent} from '@/state/kept-intents'

interface NewGroup {
  members: readonly {did: string}[]
  name: string
  description: string
}

const create = createKeyed(createGroupConversation, keepIntent('group'))

/** Makes a group of those who were picked, in that order. */
export async function createGroup({
  members,
  name,
  description,
}: NewGroup): Promise<MirvakConversation> {
  const {success, data, error} = await create({
    members: members.map(({did}) => did),
    name: name.trim(),
    description: description.trim() || undefined,
  })
  if (success && data) return data
  if (error?.message) throw new MirvakApiError(error.message, 400, error.code)
  throw new Error('Failed to create group')
}
