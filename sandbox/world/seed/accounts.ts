/*
 * Turns people into accounts, each with a profile record and drawn pictures, and returns the
 * accounts by name. It has to run before posts that mention these people, because a mention
 * becomes a handle only if the account is found.
 */
import type {Profile} from '@/atproto/lexicon/actor'
import type {Account} from '../accounts'
import {accountFor, type Person} from '../people'
import type {World} from '../world'

const DAY = 24 * 3600_000
/** Shows an account's posts to signed-in people only. */
const MEMBERS_ONLY = ['houda']

export function seedAccounts(world: World, people: Person[]): Record<string, Account> {
  const accounts: Record<string, Account> = {}
  people.forEach((person, index) => {
    // Joining dates follow the order of the list, 11 days apart: the first person joined 900 days
    // ago, the eleventh 790.
    const joined = new Date(Date.now() - (900 - index * 11) * DAY)
    const account = world.accounts.add(accountFor(person, joined.toISOString()))
    accounts[person.name] = account
    // An account still waiting in the signup queue is added, but gets no profile record.
    if (!account.signupQueued) {
      const profile = profileOf(world, person, joined.toISOString())
      world.repos.put(account.did, 'app.zudi.actor.profile', 'self', profile, joined)
    }
  })
  return accounts
}

function profileOf(world: World, person: Person, createdAt: string): Profile {
  const {name, displayName, about, town, banner, shop} = person
  return {
    $type: 'app.zudi.actor.profile',
    displayName,
    description: about && `${about}\n\n${town}`,
    avatar: world.repos.addPicture(shop ? `sign ${banner} ${name}` : `face ${name}`, 400, 400),
    banner: world.repos.addPicture(`${banner} banner-${name}`, 1500, 500),
    ...(MEMBERS_ONLY.includes(name) && {
      labels: {
        $type: 'com.atproto.label.defs#selfLabels',
        values: [{val: '!no-unauthenticated'}],
      },
    }),
    createdAt,
  }
}
