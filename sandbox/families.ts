/*
 * Gathers the handlers of all services into four tables, with no logic of its own. Three are lists
 * of families, for the AppViews, the data servers and the backend's methods; the fourth maps path
 * prefixes to REST routes. Modules that export the same name are told apart by the import:
 * notifications is the AppView's family, while news is the backend's. In the REST table a
 * shorthand entry takes its path from the imported name, so renaming such an import also renames
 * the path, unless the key is then written out.
 */
import type {Hono} from 'hono'
import {actor} from './appview/actor'
import {age} from './appview/age'
import {bookmarks} from './appview/bookmarks'
import {contacts} from './appview/contacts'
import {discovery} from './appview/discovery'
import {drafts} from './appview/drafts'
import {feed} from './appview/feed'
import {graph} from './appview/graph'
import {labelers} from './appview/labelers'
import {notifications} from './appview/notifications'
import {thread} from './appview/thread'
import {ai} from './backend/ai/ai'
import {audience} from './backend/audience'
import {openDays} from './backend/bookings/storefront'
import {calls} from './backend/calls'
import {ownChat} from './backend/chat/chat'
import {commerce} from './backend/commerce/commerce'
import {feedSearch} from './backend/feed-search'
import {food} from './backend/food/food'
import {interests} from './backend/interests'
import {jobs} from './backend/jobs'
import {notifications as news} from './backend/notifications'
import {pages} from './backend/pages'
import {places} from './backend/places'
import {playlists} from './backend/playlists'
import {reactions} from './backend/reactions'
import {render} from './backend/render'
import {broadcast, creator, storeDomains} from './backend/reports/creator'
import {streaming, wallet} from './backend/reports/live'
import {setupProgress} from './backend/reports/shop'
import {courier} from './backend/rides/courier'
import {rides} from './backend/rides/rides'
import {roles} from './backend/roles'
import {saved} from './backend/saved-places'
import {similar} from './backend/search-similar'
import {shops} from './backend/shops'
import {signUpPhone} from './backend/sign-up-phone'
import {skeletons} from './backend/skeletons'
import type {Realtime} from './backend/socket'
import {sounds} from './backend/sounds'
import {stories, storyReports} from './backend/stories'
import {studio} from './backend/studio/projects'
import {suggested, suggestedUsers} from './backend/suggested'
import {tones} from './backend/tones'
import {users} from './backend/users'
import {creatorSubscriptions} from './backend/wallet/creator-subscriptions'
import {diamondPayouts} from './backend/wallet/diamonds'
import {gifts} from './backend/wallet/gifts'
import {chats} from './chat/methods'
import {games} from './games/games'
import {mariass} from './games/mariass/routes'
import type {Signed} from './http/backend'
import type {Family} from './http/xrpc'
import {library} from './library/routes'
import {battles} from './live/battles'
import {streams} from './live/routes'
import {schedule} from './live/schedule'
import {accountSettings} from './pds/account'
import {files} from './pds/files'
import {identity} from './pds/identity'
import {preferences} from './pds/preferences'
import {repo} from './pds/repo'
import {session} from './pds/session'
import {signUp} from './pds/sign-up'
import {storefrontBuild} from './storefront/build'
import {domains} from './storefront/domains'
import {themes} from './storefront/themes'
import type {World} from './world/world'

/**
 * Everything that the services answer, by path family. A new one is a file beside the others and a
 * line here.
 */

/** Answered by both AppViews, and by the data servers for whoever is signed in there. */
export const APPVIEW: Family[] = [
  actor,
  age,
  bookmarks,
  contacts,
  discovery,
  drafts,
  feed,
  graph,
  identity,
  labelers,
  notifications,
  thread,
]

/** Answered by the data servers alone. */
export const HOSTING: Family[] = [accountSettings, chats, files, preferences, repo, session, signUp]

/**
 * Makes the routes of one path prefix for a given world and its realtime side, unlike a Family,
 * which stands in its list as it is. A function that needs the world alone fits too, as TypeScript
 * accepts fewer parameters. In the table below, order matters because the first fit answers: a
 * longer path such as 'commerce/domains' must stand before 'commerce', or the shorter one would
 * take its requests. Objects keep text keys like these in the order they are written.
 */
type Routes = (world: World, realtime: Realtime) => Hono<Signed>

/** The own backend's REST paths under "/api/v1/"; the first one that fits answers. */
export const BACKEND: Record<string, Routes> = {
  'ai/build-storefront': storefrontBuild,
  ai,
  analytics: audience,
  battles,
  broadcast,
  calls,
  chat: ownChat,
  cockpit: setupProgress,
  'commerce/domains': domains,
  'commerce/themes': themes,
  commerce,
  courier,
  creator,
  feed: feedSearch,
  food,
  games,
  gifts,
  interests,
  jobs,
  library,
  mariass,
  notifications: news,
  pages,
  payouts: diamondPayouts,
  'places/saved': saved,
  places,
  playlists,
  reactions,
  reports: storyReports,
  rides,
  roles,
  schedule,
  search: similar,
  shops,
  sounds,
  store: storeDomains,
  stories,
  storefront: openDays,
  streaming,
  streams,
  studio,
  subscriptions: creatorSubscriptions,
  suggested,
  'suggested-users': suggestedUsers,
  tones,
  'users/phone': signUpPhone,
  users,
  video: render,
  wallet,
}

/** The own backend's methods under "/xrpc/". */
export const BACKEND_METHODS: Family[] = [skeletons]
