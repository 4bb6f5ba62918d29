/*
 * Counts posts, followers and orders against fixed targets on each request, so that progress is
 * not stored. What is remembered is who has celebrated which goal, in a set that lives as long as
 * the app built here. Reading and celebrating both go through `goalsOf`, and so agree on what has
 * been reached.
 */
import {Hono} from 'hono'
import {missing} from '../backend/commerce/requests'
import {salesOf} from '../backend/commerce/takings'
import {inLanguageOf, ok, queryOf, type Signed, signedIn} from '../http/backend'
import type {World} from '../world/world'

type Goal = [id: string, title: [string, string, string], current: number, target: number]

/** What somebody has reached, and what comes next. */
export function milestones(world: World) {
  const {network} = world
  const celebrated = new Set<string>()
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  const goalsOf = (did: string): Goal[] => {
    const followers = network.follows.to(did).size + (network.crowds.get(did) ?? 0)
    // Replies do not count as posts.
    const posts = [...network.posts.values()].filter(one => one.did === did && !one.value.reply)
    return [
      ['posts', ['5 posts', '5 publications', '5 منشورات'], posts.length, 5],
      ['followers', ['1,000 followers', '1 000 abonnés', '1000 متابع'], followers, 1000],
      ['orders', ['100 orders', '100 commandes', '100 طلب'], salesOf(world, did).length, 100],
    ]
  }

  app.get('/', c => {
    // Naming a `did`, even one's own, gives completed goals alone; without it people see all of
    // their own. `current` stops at the target, so 7 posts show as 5 of 5.
    const asked = queryOf(c).textOr('did', '')
    const did = asked || c.get('did')
    const all = goalsOf(did).map(([id, title, current, target]) => ({
      id,
      title: inLanguageOf(c, title),
      current: Math.min(current, target),
      target,
      completed: current >= target,
      celebrated: celebrated.has(`${did} ${id}`),
    }))
    // Others learn of what has been reached alone.
    return ok(c, {milestones: asked ? all.filter(({completed}) => completed) : all})
  })

  app.post('/:id/celebrate', c => {
    const did = c.get('did')
    const goal = goalsOf(did).find(([id]) => id === c.req.param('id'))
    // Index 2 is the current count and 3 the target: with 4 of 5 posts the goal is as missing as
    // an unknown id.
    if (!goal || goal[2] < goal[3]) throw missing('Milestone')
    celebrated.add(`${did} ${goal[0]}`)
    return ok(c)
  })

  // They are counted whenever somebody asks.
  app.post('/sync', c => ok(c))
  return app
}
