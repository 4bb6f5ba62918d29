import {readFileSync} from 'node:fs'
import {fileURLToPath} from 'node:url'
import type {WireEmbed} from '@/lib/messages/api/types'
import type {Carried, ChatDraft, Line, Talk} from '../../world/chats/draft'
import {OWN_CHATS} from '../../world/chats/own'
import {SALMA} from '../../world/chats/salma'
import {didOf} from '../../world/identities'
import {uuidOf} from '../../world/ids'
import type {Conversation, Message} from './conversations'
import {paper, voiceNote} from './samples'
import type {ChatService} from './service'

const MINUTE = 60_000
const HOUR = 60 * MINUTE
const GROUPS_AGE = 900 * HOUR
const SHAPES = {wide: [1200, 900], tall: [900, 1200], square: [1000, 1000]} as const
const FILM = '../../world/market/lamp.mp4'
const FILM_RATIO = 3 / 4
const FILM_SECONDS = 4.94

const fileAt = (name: string) => readFileSync(fileURLToPath(new URL(name, import.meta.url)))

/** Fills the own chat service. Times count back from now. */
export function seedChats(chat: ChatService) {
  const salma = {with: ['salma'], talks: longer(SALMA, chat.world.longestChat)}
  for (const draft of [...OWN_CHATS, salma]) seedChat(chat, draft)
}

/** For long chats: the same talks again and again, further and further back. */
function longer(talks: Talk[], count: number): Talk[] {
  const all = [...talks]
  const span = talks[talks.length - 1].ago
  let size = talks.reduce((sum, {lines}) => sum + lines.length, 0)
  for (let at = 0; size < count; at++) {
    const {ago, lines} = talks[at % talks.length]
    all.push({ago: ago + span * (1 + Math.floor(at / talks.length)), lines})
    size += lines.length
  }
  return all
}

function seedChat(chat: ChatService, draft: ChatDraft) {
  const {talks, unread = 0, is, renamed} = draft
  const {conversations} = chat
  const amina = didOf('amina')
  const conversation = begin(chat, draft)
  const {messages, seats} = conversation
  for (const {ago, lines} of talks.toSorted((a, b) => b.ago - a.ago)) {
    const start = messages.length
    lines.forEach((line, index) => {
      const at = Date.now() - ago * HOUR + index * 2 * MINUTE
      say(chat, conversation, line, messages[start + index - (line[2]?.answers ?? 0)], at)
    })
  }
  messages.sort((a, b) => (a.createdAt < b.createdAt ? -1 : 1))
  if (renamed) {
    conversation.name = renamed
    const note = conversations.note(conversation, amina, {action: 'name_changed', newName: renamed})
    note.createdAt = new Date(Date.now() - 20 * HOUR).toISOString()
  }
  for (const [did, seat] of seats) {
    seat.read = 0
    const last = did === amina ? messages.at(-1 - unread)?.id : undefined
    if (did !== amina || last) conversations.read(conversation, did, last, true)
  }
  const seat = seats.get(amina)
  if (seat && is) {
    seat.isPinned = is === 'pinned'
    seat.isArchived = is === 'archived'
    seat.isMuted = is === 'muted'
    seat.accepted = is !== 'request'
  }
}

function begin(chat: ChatService, {with: names, group, madeBy = 'amina', ...draft}: ChatDraft) {
  const others = names.map(didOf)
  if (!group) return chat.between(didOf('amina'), others)
  const maker = didOf(madeBy)
  const members = [didOf('amina'), ...others].filter(did => did !== maker)
  const id = uuidOf(`group ${group}`)
  const about = {id, name: group, description: draft.about}
  const made = chat.conversations.beginGroup(maker, members, about)
  if (draft.picture) {
    const {ref} = chat.world.repos.addPicture(`${draft.picture} group-${id}`, 400, 400)
    made.avatar = chat.files.add(id, ref.$link, 'jpg')
  }
  const first = chat.conversations.note(made, maker, {action: 'group_created'})
  first.createdAt = new Date(Date.now() - GROUPS_AGE).toISOString()
  return made
}

function say(
  chat: ChatService,
  conversation: Conversation,
  [by, text, {carries, answers, reactions = {}, is} = {}]: Line,
  answered: Message | undefined,
  at: number,
) {
  const createdAt = new Date(at).toISOString()
  const message = chat.conversations.say(conversation, didOf(by), {
    text,
    embed: carries ? embedOf(chat, conversation.id, carries) : null,
    replyToId: answers ? answered?.id : undefined,
    isForwarded: is === 'forwarded',
    createdAt,
  })
  for (const [emoji, names] of Object.entries(reactions))
    message.reactions[emoji] = names.map(didOf)
  if (is === 'edited') message.editedAt = createdAt
  if (is === 'deleted') message.deletedAt = createdAt
  if (is === 'early') message.isEarly = true
}

function embedOf({world, files}: ChatService, id: string, carried: Carried): WireEmbed {
  const added = (bytes: Uint8Array, mimeType: string, extension: string) => {
    const {ref, size} = world.repos.addFile(bytes, mimeType)
    return {url: files.add(id, ref.$link, extension), mimeType, size}
  }
  if ('photo' in carried) {
    const {photo, shape = 'wide'} = carried
    const [width, height] = SHAPES[shape]
    const {ref, mimeType, size} = world.repos.addPicture(`${photo} chat-${id}`, width, height)
    const url = files.add(id, ref.$link, 'jpg')
    return {type: 'image', data: {url, mimeType, size, aspectRatio: width / height}}
  }
  if ('film' in carried) {
    const film = added(fileAt(FILM), 'video/mp4', 'mp4')
    return {type: 'video', data: {...film, aspectRatio: FILM_RATIO, duration: FILM_SECONDS}}
  }
  if ('voice' in carried) {
    const {bytes, waveform} = voiceNote(carried.voice)
    const {url} = added(bytes, 'audio/wav', 'wav')
    return {type: 'voice', data: {url, duration: carried.voice, waveform}}
  }
  if ('paper' in carried) {
    const file = added(paper('Seven rugs, one of them very light'), 'application/pdf', 'pdf')
    return {type: 'document', data: {...file, originalName: carried.paper}}
  }
  if ('place' in carried) {
    const {place, ...data} = carried
    return {type: 'location', data: {...data, name: place}}
  }
  if ('invite' in carried) return {type: 'invite', data: carried.invite}
  if ('postOf' in carried) {
    const posts = [...world.network.posts.values()]
    const post = posts.find(({did, value}) => did === didOf(carried.postOf) && !value.reply)
    return {type: 'link', data: {url: post?.uri}}
  }
  const {link, ...about} = carried
  return {type: 'link', data: {...about, url: link}}
}
