import {type Context, Hono} from 'hono'
import {jsonBody, ok, type Signed} from '../../http/backend'
import {BackendError} from '../../http/errors'
import {type Conversation, newSeat} from './conversations'
import {invalid} from './message-routes'
import type {ChatService} from './service'
import {sentFile} from './upload-routes'

const MOST_MEMBERS = 512
const MOST_NAME = 100
const MOST_DESCRIPTION = 500

const nameIn = (text: string) => {
  const name = text.trim()
  if (!name || name.length > MOST_NAME) throw invalid('A group needs a name of up to 100 letters')
  return name
}

const descriptionIn = (text: string) => {
  const description = text.trim()
  if (description.length > MOST_DESCRIPTION) throw invalid('The description is too long')
  return description || undefined
}

/** Groups, which their admins change; and what each member sets for a conversation. */
export function groupRoutes(chat: ChatService) {
  const {conversations, views} = chat
  const app = new Hono<Signed>()

  const groupOf = (c: Context<Signed>) => {
    const group = chat.conversationOf(c)
    if (group.type === 'group') return group
    throw invalid('This is not a group')
  }
  const adminsGroup = (c: Context<Signed>) => {
    const group = groupOf(c)
    if (group.seats.get(c.get('did'))?.role === 'admin') return group
    throw new BackendError(403, 'Only admins of the group may do that', 'FORBIDDEN')
  }
  const memberIn = (group: Conversation, did: string) => {
    const seat = group.seats.get(did)
    if (seat) return seat
    throw new BackendError(404, 'Not a member of the group', 'NOT_FOUND')
  }
  const changed = (c: Context<Signed>, conversation: Conversation) =>
    ok(c, views.conversation(conversation, c.get('did')))

  app.post('/convo/group', async c => {
    const body = await jsonBody(c)
    const did = c.get('did')
    const members = [...new Set(body.texts('members', MOST_MEMBERS))].filter(one => one !== did)
    if (!members.length || members.length >= MOST_MEMBERS) {
      throw invalid(`A group has 2 to ${MOST_MEMBERS} members`)
    }
    const name = nameIn(body.text('name'))
    const description = descriptionIn(body.textOr('description', ''))
    chat.checkOwn([did, ...members])
    const group = conversations.beginGroup(did, members, {name, description})
    for (const one of members) group.seats.get(one)!.accepted = chat.joins(one, did)
    chat.note(group, did, {action: 'group_created'})
    return changed(c, group)
  })

  app.patch('/convo/:id', async c => {
    const conversation = chat.conversationOf(c)
    const did = c.get('did')
    const body = await jsonBody(c)
    const seat = memberIn(conversation, did)
    for (const key of ['isPinned', 'isArchived', 'isMuted'] as const) {
      seat[key] = body.flag(key, seat[key])
    }
    if (body.has('name')) {
      const group = adminsGroup(c)
      group.name = nameIn(body.text('name'))
      chat.note(group, did, {action: 'name_changed', newName: group.name})
    }
    if (body.has('description')) {
      const group = adminsGroup(c)
      group.description = descriptionIn(body.text('description'))
      chat.note(group, did, {action: 'description_changed', newDescription: group.description})
    }
    return changed(c, conversation)
  })

  app.post('/convo/:id/members', async c => {
    const group = adminsGroup(c)
    const asked = [...new Set((await jsonBody(c)).texts('members', MOST_MEMBERS))]
    const addedDids = asked.filter(did => !group.seats.has(did))
    chat.checkOwn(addedDids)
    if (group.seats.size + addedDids.length > MOST_MEMBERS) {
      throw invalid(`A group has at most ${MOST_MEMBERS} members`)
    }
    // The first thing that they read is that they were added.
    const {length} = group.messages
    for (const did of addedDids) {
      const accepted = chat.joins(did, c.get('did'))
      group.seats.set(did, newSeat({before: length, read: length, accepted}))
      group.former.delete(did)
    }
    if (addedDids.length) chat.note(group, c.get('did'), {action: 'members_added', addedDids})
    return changed(c, group)
  })

  app.patch('/convo/:id/members/:did', async c => {
    const group = adminsGroup(c)
    const targetDid = c.req.param('did')
    const role = (await jsonBody(c)).text('role')
    if (role !== 'admin' && role !== 'member') throw invalid('No such role')
    const seat = memberIn(group, targetDid)
    const isLast = [...group.seats.values()].every(one => one === seat || one.role !== 'admin')
    if (isLast && role !== 'admin') throw invalid('A group needs an admin')
    if (seat.role !== role) {
      seat.role = role
      chat.note(group, c.get('did'), {action: 'role_changed', targetDid, newRole: role})
    }
    return changed(c, group)
  })

  app.delete('/convo/:id/members/:did', c => {
    const did = c.req.param('did')
    const group = did === c.get('did') ? groupOf(c) : adminsGroup(c)
    memberIn(group, did)
    chat.removeFromGroup(group, did, c.get('did'))
    return ok(c)
  })

  app.post('/convo/:id/avatar', async c => {
    const group = adminsGroup(c)
    const {cid, extension} = await sentFile(chat, await c.req.formData(), 'file', 'image')
    group.avatar = chat.files.add(group.id, cid, extension)
    chat.note(group, c.get('did'), {action: 'avatar_changed'})
    return changed(c, group)
  })

  app.delete('/convo/:id/avatar', c => {
    const group = adminsGroup(c)
    if (group.avatar) chat.note(group, c.get('did'), {action: 'avatar_removed'})
    group.avatar = undefined
    return changed(c, group)
  })

  return app
}
