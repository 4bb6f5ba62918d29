import type {Account} from './accounts'
import {COOKS} from './food/kitchens'
import {didOf} from './identities'
import {seedMarket} from './market/seed'
import {PEOPLE, ROLES} from './people'
import {ABROAD} from './posts/abroad'
import type {Draft} from './posts/draft'
import {CARDS, LATELY} from './posts/lately'
import {MOROCCO} from './posts/morocco'
import {HEADLINES, PAPERS} from './posts/papers'
import {THREADS} from './posts/threads'
import {moreTopicPosts, topicPosts} from './posts/topics/topics'
import {WRITERS} from './posts/topics/writers'
import {VIDEOS} from './posts/videos'
import {seedAccounts} from './seed/accounts'
import {seedDemo} from './seed/demo'
import {seedFollowers} from './seed/followers'
import {seedGraph} from './seed/graph'
import {seedNews} from './seed/news'
import {seedPosts} from './seed/posts'
import {seedStrangePeople} from './seed/strange'
import {seedThings} from './seed/things'
import type {World} from './world'

/** For long feeds: the same things, said by others, or by one alone, long ago. */
function older(drafts: Draft[], count: number, author?: string): Draft[] {
  const authors = PEOPLE.filter(({name}) => (author ? name === author : !(name in ROLES)))
  return Array.from({length: Math.max(0, count)}, (_, index) => {
    const {replies, id, quote, ...draft} = drafts[(index * 7) % drafts.length]
    return {...draft, by: authors[(index * 5) % authors.length].name, ago: 260 + index * 0.4}
  })
}

/** Posts that are found by who looks for a topic or a town, and stand in no other feed. */
function seedTopics(world: World, more: number) {
  const writers = Object.values(WRITERS).flat()
  seedAccounts(world, writers)
  for (const {name} of writers) world.network.unsuggested.add(didOf(name))
  seedPosts(world, [...topicPosts(), ...moreTopicPosts(more)])
}

export type Size = {
  /** At least so many posts, for trying long feeds, and as many about topics and towns; without it, a few hundred. */
  posts?: number
  /** Who wrote all of those posts, for trying a long profile. */
  author?: string
  /** So many more followers of Dar Naji, for trying long lists of people. */
  followers?: number
  /** At least so many products, for trying long markets; without it, some sixty. */
  products?: number
  /** At least so many messages in the longest chat, for trying long ones; without it, 120. */
  messages?: number
  /** So many further notifications for Amina, of every kind, and likes of today for Youssef. */
  notifications?: number
  /** At least so many stories of Youssef, for tapping through many; without it, three. */
  stories?: number
  /** So many further bookings for Karim, for trying long lists of them. */
  bookings?: number
  /** So many further payouts for Amina, for trying long lists of them. */
  payouts?: number
  /** So many further orders in Amina's shop, for trying long lists of them. */
  orders?: number
  /** At least so many dishes on the menu of Dar Naji, for trying long ones; without it, some ten. */
  dishes?: number
}

/** Fills a new world. Times count back from now, so that it always looks alive. */
export function seedWorld(
  world: World,
  {posts = 0, author, followers = 0, products, messages = 0, notifications = 0, ...more}: Size,
): Record<string, Account> {
  const accounts = seedAccounts(world, PEOPLE)
  const written = [...MOROCCO, ...ABROAD, ...THREADS, ...VIDEOS, ...LATELY]
  const named = seedPosts(world, [
    ...written,
    ...older(written, posts - (author ? 0 : written.length), author),
  ])
  seedThings(world, named)
  seedPosts(world, CARDS, named)
  seedGraph(world, Object.values(accounts))
  seedDemo(world, named)
  seedNews(world, named, notifications)
  seedMarket(world, named, products, more.orders)
  seedFollowers(world, 'darnaji', followers)
  seedAccounts(world, PAPERS)
  seedAccounts(world, COOKS)
  seedPosts(world, HEADLINES)
  seedTopics(world, author ? 0 : posts)
  world.longestChat = messages
  world.storyCount = more.stories ?? 0
  world.bookingCount = more.bookings ?? 0
  world.payoutCount = more.payouts ?? 0
  world.dishCount = more.dishes ?? 0
  world.postsByName = named
  for (const {id = '', takenBack} of written) {
    if (takenBack) world.repos.delete(named.get(id) ?? '')
  }
  return {...accounts, ...seedStrangePeople(world, named.get('Hands of Rabat'))}
}
