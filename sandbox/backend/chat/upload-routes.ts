import {type Context, Hono} from 'hono'
import {ok, type Signed} from '../../http/backend'
import {BackendError} from '../../http/errors'
import type {Conversation} from './conversations'
import {checkedText, invalid} from './message-routes'
import type {ChatService} from './service'

type Kind = 'image' | 'video' | 'document' | 'audio'

const MEGABYTE = 1_000_000
const LIMITS: Record<Kind, number> = {
  image: 20 * MEGABYTE,
  video: 100 * MEGABYTE,
  document: 100 * MEGABYTE,
  audio: 20 * MEGABYTE,
}

/** A file of a form, kept when it is of the right kind and not too large. */
export async function sentFile({world}: ChatService, form: FormData, part: string, kind: Kind) {
  const file = form.get(part)
  if (!(file instanceof File) || !file.size) throw invalid(`"${part}" must be a file`)
  if (kind !== 'document' && !file.type.startsWith(`${kind}/`)) {
    throw new BackendError(415, 'This kind of file can’t be sent here', 'WRONG_TYPE')
  }
  if (file.size > LIMITS[kind]) {
    const most = LIMITS[kind] / MEGABYTE
    throw new BackendError(413, `The file is larger than ${most} MB`, 'FILE_TOO_LARGE')
  }
  const {ref, mimeType, size} = world.repos.addFile(
    new Uint8Array(await file.arrayBuffer()),
    file.type,
  )
  const extension = file.name.split('.').at(-1) ?? ''
  return {cid: ref.$link, extension, mimeType, size, name: file.name}
}

const textIn = (form: FormData, name: string) => {
  const value = form.get(name)
  return typeof value === 'string' ? value : undefined
}

const numberIn = (form: FormData, name: string) => {
  const text = textIn(form, name)
  if (text === undefined) return
  const number = Number(text)
  if (text && Number.isFinite(number) && number > 0) return number
  throw invalid(`"${name}" must be a number above 0`)
}

function levelsIn(form: FormData): number[] {
  try {
    const levels = JSON.parse(textIn(form, 'waveform') ?? '[]')
    if (Array.isArray(levels) && levels.every(level => level >= 0 && level <= 1)) return levels
  } catch {}
  throw invalid('"waveform" must be a list of levels')
}

/** Photos, films, documents and voice notes. */
export function uploadRoutes(chat: ChatService) {
  const app = new Hono<Signed>()

  const sent = async (
    c: Context<Signed>,
    conversation: Conversation,
    form: FormData,
    [part, kind, type]: [part: string, kind: Kind, type: string],
    more: (name: string) => object,
  ) => {
    const text = checkedText(textIn(form, 'caption') ?? '')
    const {cid, extension, mimeType, size, name} = await sentFile(chat, form, part, kind)
    const url = chat.files.add(conversation.id, cid, extension)
    const message = chat.post(conversation, c.get('did'), {
      text,
      embed: {type, data: {url, mimeType, size, ...more(name)}},
      clientId: textIn(form, 'clientId'),
    })
    return ok(c, chat.views.message(message, c.get('did')))
  }

  for (const kind of ['image', 'video', 'document'] as const) {
    app.post(`/media/${kind}/:id`, async c => {
      const conversation = chat.conversationOf(c)
      const form = await c.req.formData()
      return sent(c, conversation, form, ['file', kind, kind], name => ({
        ...(kind === 'document' && {originalName: name}),
        ...(kind !== 'document' && {aspectRatio: numberIn(form, 'aspectRatio')}),
        ...(kind === 'video' && {duration: numberIn(form, 'duration')}),
      }))
    })
  }

  app.post('/voice/upload', async c => {
    const form = await c.req.formData()
    const conversation = chat.conversationOf(c, textIn(form, 'conversationId'))
    const duration = numberIn(form, 'duration')
    if (!duration) throw invalid('"duration" is missing')
    const waveform = levelsIn(form)
    return sent(c, conversation, form, ['audio', 'audio', 'voice'], () => ({duration, waveform}))
  })

  /** New links to a message's files, for when the old ones have run out. */
  app.post('/media/refresh/:messageId', c => {
    const {message} = chat.messageOf(c)
    if (!message.embed) throw invalid('This message has no files')
    return ok(c, {embed: chat.files.linked(message.embed, c.get('did'), true)})
  })

  return app
}
