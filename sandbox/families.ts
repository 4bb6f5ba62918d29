import type {Hono} from 'hono'
import {actor} from './appview/actor'
import {bookmarks} from './appview/bookmarks'
import {discovery} from './appview/discovery'
import {feed} from './appview/feed'
import {graph} from './appview/graph'
import {labelers} from './appview/labelers'
import {notifications} from './appview/notifications'
import {thread} from './appview/thread'
import type {Realtime} from './backend/socket'
import {users} from './backend/users'
import type {Signed} from './http/backend'
import type {Family} from './http/xrpc'
import {files} from './pds/files'
import {identity} from './pds/identity'
import {preferences} from './pds/preferences'
import {repo} from './pds/repo'
import {session} from './pds/session'
import type {World} from './world/world'

/**
 * Everything that the services answer, by path family. A new one is a file beside the others and a
 * line here.
 */

/** Answered by both AppViews, and by the data servers for whoever is signed in there. */
export const APPVIEW: Family[] = [
  actor,
  bookmarks,
  discovery,
  feed,
  graph,
  labelers,
  notifications,
  thread,
]

/** Answered by the data servers alone. */
export const HOSTING: Family[] = [files, identity, preferences, repo, session]

type Routes = (world: World, realtime: Realtime) => Hono<Signed>

/** The own backend's REST paths under "/api/v1/". */
export const BACKEND: Record<string, Routes> = {
  users,
}
