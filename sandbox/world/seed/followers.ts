/*
 * Adds any number of small accounts, each with a bare profile and one follow record. The followed
 * account is found by name.
 */
import {didOf} from '../identities'
import {tidAt} from '../ids'
import {accountFor} from '../people'
import type {World} from '../world'

const FIRST = ['Aya', 'Bilal', 'Chaimae', 'Driss', 'Elise', 'Farid', 'Ghita', 'Hamza', 'Imane']
const LAST = ['Alaoui', 'Berrada', 'Cherkaoui', 'Dupont', 'Ezzine', 'Filali', 'Guessous']

/** For long lists: people who do nothing but follow one account. */
export function seedFollowers(world: World, name: string, count: number) {
  const subject = didOf(name)
  for (let index = 0; index < count; index++) {
    // The lists have 9 and 7 names, which share no factor, so 63 different full names come up
    // before index 63 starts again with Aya Alaoui.
    const displayName = `${FIRST[index % FIRST.length]} ${LAST[index % LAST.length]}`
    // One follower an hour, oldest first: with a count of 3 they came 3, 2 and 1 hours ago.
    const since = Date.now() - (count - index) * 3600_000
    const createdAt = new Date(since).toISOString()
    const person = {name: `follower${index}`, displayName, about: '', town: '', banner: ''}
    const {did} = world.accounts.add(accountFor({...person, host: 'network'}, createdAt))
    const put = (collection: string, key: string, fields: object) =>
      world.repos.put(
        did,
        collection,
        key,
        {$type: collection, ...fields, createdAt},
        new Date(since),
      )
    put('app.zudi.actor.profile', 'self', {displayName})
    put('app.zudi.graph.follow', tidAt(since), {subject})
  }
}
