import type {Account} from './accounts'
import {PEOPLE} from './people'
import {ABROAD} from './posts/abroad'
import {MOROCCO} from './posts/morocco'
import {THREADS} from './posts/threads'
import {seedAccounts} from './seed/accounts'
import {seedDemo} from './seed/demo'
import {seedGraph} from './seed/graph'
import {seedPosts} from './seed/posts'
import {seedThings} from './seed/things'
import type {World} from './world'

/** Fills a new world. Times count back from now, so that it always looks alive. */
export function seedWorld(world: World): Record<string, Account> {
  const accounts = seedAccounts(world, PEOPLE)
  const posts = seedPosts(world, [...MOROCCO, ...ABROAD, ...THREADS])
  seedGraph(world)
  seedThings(world, posts)
  seedDemo(world, posts)
  return accounts
}
