import {Hono} from 'hono'
import type {ChatPrivacy} from '@/lib/messages/api/types'
import {jsonBody, ok, type Signed} from '../../http/backend'
import {ownUser} from '../users'
import {invalid} from './message-routes'
import type {ChatService} from './service'

const CHOICES: Record<string, unknown[]> = {
  whoCanCall: ['everyone', 'following', 'nobody'],
  readReceipts: [true, false],
  lastSeen: [true, false],
}
const USUAL: ChatPrivacy = {whoCanCall: 'everyone', readReceipts: true, lastSeen: true}

/** Who is there, and what each one shows of themselves. */
export function peopleRoutes(chat: ChatService) {
  const app = new Hono<Signed>()

  app.post('/presence', async c => {
    const dids = (await jsonBody(c)).texts('dids', 100)
    const known = dids.filter(did => ownUser(chat.world, did))
    const reader = c.get('did')
    return ok(c, Object.fromEntries(known.map(did => [did, chat.presence(did, reader)])))
  })

  app.get('/privacy', c => ok(c, {...USUAL, ...chat.privacy.get(c.get('did'))}))

  app.patch('/privacy', async c => {
    const did = c.get('did')
    const changes = Object.entries((await jsonBody(c)).all)
    if (changes.length !== 1 || !changes.every(([key, value]) => CHOICES[key]?.includes(value))) {
      throw invalid('One setting at a time, with one of its values')
    }
    chat.privacy.set(did, {...chat.privacy.get(did), ...Object.fromEntries(changes)})
    return ok(c, {...USUAL, ...chat.privacy.get(did)})
  })

  return app
}
