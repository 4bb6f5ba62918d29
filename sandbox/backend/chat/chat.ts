import {Hono} from 'hono'
import {type Signed, signedIn} from '../../http/backend'
import {didOf} from '../../world/identities'
import type {World} from '../../world/world'
import type {Realtime} from '../socket'
import {answerFor} from './answers'
import {conversationRoutes} from './conversation-routes'
import {groupRoutes} from './group-routes'
import {messageRoutes} from './message-routes'
import {peopleRoutes} from './people-routes'
import {searchRoutes} from './search-routes'
import {seedChats} from './seed'
import {ChatService} from './service'
import {uploadRoutes} from './upload-routes'

/** The own chat service. */
export function ownChat(world: World, realtime: Realtime) {
  const chat = new ChatService(world, realtime)
  seedChats(chat)
  answerFor(chat, 'youssef')
  chat.alwaysHere.add(didOf('salma'))

  const app = new Hono<Signed>()
  // A picture is loaded without a header: its link says whose it is.
  app.get('/files/:file', c => chat.files.answer(c))
  app.use(signedIn(world))
  const families = [
    searchRoutes,
    conversationRoutes,
    groupRoutes,
    messageRoutes,
    uploadRoutes,
    peopleRoutes,
  ]
  for (const routes of families) app.route('/', routes(chat))
  return app
}
