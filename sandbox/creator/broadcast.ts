/*
 * Serves channels over HTTP to people who are signed in: owners open, change and remove them and
 * write in them, members read, mute and leave. Requests for one channel pass through `named`,
 * which finds it and turns away whoever its owner blocks, or through `owned`, which asks for the
 * owner on top. Both hand out the stored channel itself, and handlers change it in place. What
 * goes back is made by `channelView` and `messageView`, so the DIDs of members and readers stay
 * inside.
 */
import {randomUUID} from 'node:crypto'
import {type Context, Hono} from 'hono'
import {forbidden, missing, refused} from '../backend/commerce/requests'
import {tell} from '../backend/news'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../http/backend'
import type {Fields} from '../http/fields'
import {pageBy} from '../world/paging'
import type {World} from '../world/world'
import {type Channel, channelsOf, channelView, messageView} from './channels'

const NAME_MAX = 60

/**
 * Trims before it measures: blanks alone are refused, and blanks around 60 letters do no harm.
 */
function nameIn(body: Fields): string {
  const name = body.text('name').trim()
  if (!name || name.length > NAME_MAX) throw refused(`A name has 1 to ${NAME_MAX} letters`)
  return name
}

/** Channels in which one writes and many read. */
export function broadcast(world: World) {
  const channels = channelsOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  // Looks at one direction only, from owner to reader. Nobody is taken out of `members` by a
  // block, so a membership shows again once the block is gone.
  const isShutOut = (owner: string, reader: string) =>
    Boolean(world.network.blocks.get(owner, reader))
  // A channel that does not exist and one whose owner blocks the reader give the same answer.
  // `own` is the reader's entry in `members`, undefined for whoever has not joined, the owner
  // included.
  const named = (c: Context<Signed>) => {
    const found = channels.get(c.req.param('id') ?? '')
    const did = c.get('did')
    if (!found || isShutOut(found.owner, did)) throw missing('Channel')
    return {channel: found.row, isOwner: found.owner === did, own: found.row.members.get(did)}
  }
  const owned = (c: Context<Signed>): Channel => {
    const {channel, isOwner} = named(c)
    if (!isOwner) throw forbidden('Only its owner can do this')
    return channel
  }

  app.get('/channels', c => {
    const did = c.get('did')
    const isRead = queryOf(c).textOr('list', 'my') === 'subscribed'
    const isJoined = ({id, members}: Channel) =>
      members.has(did) && !isShutOut(channels.get(id)!.owner, did)
    // Any value of `list` other than "subscribed" gives the channels that the caller owns.
    const found = isRead ? channels.all().filter(isJoined) : channels.of(did)
    return ok(c, {channels: found.map(channelView)})
  })

  app.post('/channels', async c => {
    const body = await jsonBody(c)
    const channel: Channel = {
      id: randomUUID(),
      name: nameIn(body),
      description: body.textOr('description', '').trim(),
      members: new Map(),
      messages: [],
    }
    return ok(c, channelView(channels.add(c.get('did'), channel)))
  })

  app.get('/channels/:id', c => {
    const {channel, isOwner, own} = named(c)
    // `inside` is what the view holds beyond these four fields, the number of messages and the
    // time of the last. Outsiders get the answer without it, as spreading false or undefined adds
    // nothing.
    const {id, name, description, member_count, ...inside} = channelView(channel)
    return ok(c, {
      id,
      name,
      description,
      member_count,
      ...((isOwner || own) && inside),
      is_owner: isOwner,
      is_member: !!own,
      muted: !!own?.muted,
    })
  })

  app.patch('/channels/:id', async c => {
    const channel = owned(c)
    const body = await jsonBody(c)
    // A name that is refused throws before anything has changed. A field that is not sent keeps
    // its value.
    if (body.has('name')) channel.name = nameIn(body)
    channel.description = body.textOr('description', channel.description).trim()
    return ok(c, channelView(channel))
  })

  app.delete('/channels/:id', c => {
    channels.remove(owned(c).id)
    return ok(c)
  })

  app.post('/channels/:id/join', c => {
    const {channel, isOwner, own} = named(c)
    if (isOwner) throw refused('This channel is your own')
    // Joining twice keeps the first entry, and with it the choice to be muted.
    if (!own) channel.members.set(c.get('did'), {muted: false})
    return ok(c, channelView(channel))
  })

  app.post('/channels/:id/leave', c => {
    const {channel} = named(c)
    // Leaving without having joined changes nothing and is answered in the same way.
    channel.members.delete(c.get('did'))
    return ok(c, channelView(channel))
  })

  app.post('/channels/:id/mute', async c => {
    const {channel, own} = named(c)
    if (!own) throw forbidden('Join the channel first')
    own.muted = (await jsonBody(c)).flag('muted')
    return ok(c, channelView(channel))
  })

  app.get('/channels/:id/messages', c => {
    const {channel, isOwner, own} = named(c)
    if (!isOwner && !own) throw forbidden('Join the channel first')
    // Messages are stored oldest first and shown newest first. `toReversed` makes a copy;
    // reversing in place would turn the stored order round at each request.
    const {items, cursor} = pageBy(channel.messages.toReversed(), queryOf(c), ({id}) => id, 30)
    return ok(c, {messages: items.map(messageView), cursor})
  })

  app.post('/channels/:id/messages', async c => {
    const channel = owned(c)
    const text = (await jsonBody(c)).text('text').trim()
    if (!text) throw refused('Write something first')
    const message = {
      id: `said-${randomUUID()}`,
      text,
      created_at: new Date().toISOString(),
      readers: new Set<string>(),
    }
    channel.messages.push(message)
    // Muted members get no news, but find the message in the channel all the same.
    for (const [did, {muted}] of channel.members) {
      if (!muted) tell(world, did, 'broadcast_message', {channelId: channel.id, name: channel.name})
    }
    return ok(c, messageView(message))
  })

  // Who reads it again is still one reader.
  app.post('/messages/:id/read', c => {
    const did = c.get('did')
    const id = c.req.param('id')
    // The path names no channel, so the search goes through all that the caller has joined. Owners
    // are not members of their own, so their reading is not counted.
    const message = channels
      .all()
      .filter(({members}) => members.has(did))
      .flatMap(({messages}) => messages)
      .find(one => one.id === id)
    if (!message) throw missing('Message')
    message.readers.add(did)
    return ok(c)
  })
  return app
}
