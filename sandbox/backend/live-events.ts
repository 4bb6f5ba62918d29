import {GOOD_FEEDS_DID} from '../world/identities'
import type {World} from '../world/world'

const HOUR = 3600_000

/** What goes on for a few hours, with the feed that is about it: one over, one on, one to come. */
const EVENTS = [
  {id: 'late-loom', name: 'hands', title: 'Weaving until midnight', scene: 'rug red', from: -9},
  {
    id: 'falling-stars',
    name: 'outside',
    title: 'A night of falling stars',
    scene: 'night',
    from: -1,
  },
  {id: 'long-lunch', name: 'tables', title: 'The long lunch', scene: 'tagine', from: 20},
]
const LASTS = 5

export function liveEvents({repos, addresses}: World) {
  const at = (hours: number) => new Date(Date.now() + hours * HOUR).toISOString()
  const events = EVENTS.map(({id, name, title, scene, from}) => {
    const {ref} = repos.addPicture(`${scene} event-${id}`, 1400, 700)
    return {
      id,
      feed: `at://${GOOD_FEEDS_DID}/app.zudi.feed.generator/${name}`,
      title,
      image: `${addresses.backend}/img/feed_fullsize/plain/event/${ref.$link}@jpeg`,
      startsAt: at(from),
      endsAt: at(from + LASTS),
    }
  })
  return {events}
}
