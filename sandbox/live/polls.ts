import {randomUUID} from 'node:crypto'
import type {Hono} from 'hono'
import {missing, refused} from '../backend/commerce/requests'
import {jsonBody, ok, type Signed} from '../http/backend'
import {BackendError} from '../http/errors'
import type {Poll, Shows} from './shows'

const view = ({id, question, options, endsAt, votes}: Poll, did: string) => {
  const given = [...votes.values()]
  return {
    id,
    question,
    endsAt,
    myVote: votes.get(did) ?? null,
    options: options.map((text, at) => ({text, votes: given.filter(one => one === at).length})),
  }
}

/** What the host asks everybody, and what everybody gives towards. */
export function pollRoutes(app: Hono<Signed>, shows: Shows) {
  const runs = (poll?: Poll) => !!poll && Date.parse(poll.endsAt) > Date.now()

  app.post('/:id/polls', async c => {
    const show = shows.ledBy(c.req.param('id'), c.get('did'))
    if (runs(show.poll)) throw new BackendError(409, 'There is an active poll', 'ACTIVE_POLL')
    const body = await jsonBody(c)
    const options = body.texts('options', 4)
    if (options.length < 2) throw refused('Two choices at least')
    const endsAt = new Date(Date.now() + body.number('seconds') * 1000).toISOString()
    const poll = {id: `poll-${randomUUID()}`, question: body.text('question'), options, endsAt}
    show.poll = {...poll, votes: new Map()}
    shows.changed(show, 'poll')
    return ok(c, view(show.poll, c.get('did')))
  })
  app.get('/:id/polls/active', c => {
    const {poll} = shows.get(c.req.param('id'))
    return ok(c, poll ? view(poll, c.get('did')) : null)
  })
  app.post('/:id/polls/:poll/vote', async c => {
    const show = shows.get(c.req.param('id'))
    const {poll} = show
    const option = (await jsonBody(c)).number('option')
    if (poll?.id !== c.req.param('poll')) throw missing('Poll')
    if (!runs(poll)) throw refused('The poll is over', 'POLL_OVER')
    if (!poll.options[option]) throw missing('Choice')
    if (!poll.votes.has(c.get('did'))) poll.votes.set(c.get('did'), option)
    shows.changed(show, 'poll')
    return ok(c, view(poll, c.get('did')))
  })
  app.post('/:id/polls/:poll/close', c => {
    const show = shows.ledBy(c.req.param('id'), c.get('did'))
    if (show.poll?.id === c.req.param('poll')) show.poll = undefined
    shows.changed(show, 'poll')
    return ok(c)
  })

  app.get('/:id/goals', c => {
    const {goals} = shows.get(c.req.param('id'))
    return ok(
      c,
      goals.map(goal => ({...goal, completed: goal.currentCoins >= goal.targetCoins})),
    )
  })
  app.post('/:id/goals', async c => {
    const show = shows.ledBy(c.req.param('id'), c.get('did'))
    const body = await jsonBody(c)
    const title = body.text('title')
    const targetCoins = body.number('targetCoins')
    if (!Number.isInteger(targetCoins) || targetCoins < 1) throw refused('How many coins?')
    const goal = {id: `goal-${randomUUID()}`, title, currentCoins: 0, targetCoins}
    show.goals.push(goal)
    shows.changed(show, 'goals')
    return ok(c, {...goal, completed: false})
  })
  app.delete('/:id/goals/:goal', c => {
    const show = shows.ledBy(c.req.param('id'), c.get('did'))
    show.goals = show.goals.filter(({id}) => id !== c.req.param('goal'))
    shows.changed(show, 'goals')
    return ok(c)
  })
}
