import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {list, row, text} from '@/atproto/lexicon/read'
import type {WireEmbed} from '@/lib/messages/api/types'
import {memberName} from '@/lib/messages/preview'
import {getMirvakExtensions, readEmbed} from '@/lib/messages/view'
import {listComma} from '@/lib/strings/text'
import type {Member} from './context'

interface GroupEvent {
  action?: string
  actorDid?: string
  targetDid?: string
  addedDids?: string[]
  newName?: string
  newRole?: string
}

const readGroupEvent = row<GroupEvent>({
  action: text,
  actorDid: text,
  targetDid: text,
  addedDids: list(text),
  newName: text,
  newRole: text,
})

export function eventOf(message: {embed?: unknown}): GroupEvent {
  const embed = getMirvakExtensions(message)?.originalEmbed ?? message.embed
  const {data} = readEmbed((embed ?? {}) as WireEmbed)
  // What is read is put right in place, and the message stays as it is.
  return readGroupEvent(typeof data === 'object' && {...data}) ?? {}
}

/** What happened in a group, told in a line. */
export function systemText(
  i18n: Pick<I18n, '_' | 'locale'>,
  message: {text: string; embed?: unknown},
  members: readonly Member[] | undefined,
): string {
  const event = eventOf(message)
  const nameOf = (did?: string) =>
    memberName(i18n, did ? members?.find(one => one.did === did) : undefined)
  const actorName = nameOf(event.actorDid)
  const targetName = nameOf(event.targetDid)
  switch (event.action) {
    case 'group_created':
      return i18n._(msg`${actorName} made the group`)
    case 'name_changed': {
      const newName = event.newName || i18n._(msg`something new`)
      return i18n._(msg`${actorName} named the group ${newName}`)
    }
    case 'description_changed':
      return i18n._(msg`${actorName} changed the description`)
    case 'members_added': {
      const all = event.addedDids?.map(nameOf).join(listComma(i18n.locale === 'ar'))
      const names = all || i18n._(msg`somebody`)
      return i18n._(msg`${actorName} added ${names}`)
    }
    case 'member_removed':
      return i18n._(msg`${actorName} removed ${targetName}`)
    case 'member_left':
      return i18n._(msg`${actorName} left`)
    case 'role_changed': {
      const newRole = roleName(i18n, event.newRole)
      return i18n._(msg`${actorName} made ${targetName} ${newRole}`)
    }
    case 'avatar_changed':
      return i18n._(msg`${actorName} changed the picture`)
    case 'avatar_removed':
      return i18n._(msg`${actorName} removed the picture`)
    default:
      return message.text || i18n._(msg`The group has changed`)
  }
}

function roleName(i18n: Pick<I18n, '_'>, role?: string) {
  if (role === 'admin') return i18n._(msg({message: 'an admin', comment: 'made Omar an admin'}))
  if (role === 'member') return i18n._(msg({message: 'a member', comment: 'made Omar a member'}))
  return role || i18n._(msg({message: 'something else', comment: 'made Omar something else'}))
}
