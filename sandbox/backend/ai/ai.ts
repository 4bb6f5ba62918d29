import {Hono} from 'hono'
import type {Signed} from '../../http/backend'
import type {World} from '../../world/world'
import {actions} from './actions'
import {assistant} from './assistant'
import {brief} from './brief'
import {conversations, ledger, memory} from './kept'
import {listIt} from './list-it'
import {setup} from './setup'
import {stream} from './stream'
import {tools} from './tools'

const FAMILIES = {
  assistant,
  brief,
  conversations,
  execute: actions,
  ledger,
  'list-it': listIt,
  memory,
  setup,
  stream,
  tools,
}

/** The backend's assistant. */
export function ai(world: World) {
  const app = new Hono<Signed>()
  for (const [name, routes] of Object.entries(FAMILIES)) app.route(`/${name}`, routes(world))
  return app
}
