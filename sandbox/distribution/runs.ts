/*
 * Lists the runs and creates rehearsals, which fill the shared distribution with made-up offices,
 * agents and people. The POST handler checks the three counts and hands them to rehearse, which
 * works from the outside in: offices first, then agents that point to them, then people who point
 * to the agents. Whatever it makes carries the id of its run.
 */
import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import type {Run} from '@/lib/distribution/api/types'
import {jsonBody, ok} from '../http/backend'
import {uuidOf} from '../world/ids'
import {createRandom, seedOf} from '../world/random'
import type {World} from '../world/world'
import {invalid} from './answers'
import {type Distribution, distributionOf} from './office'
import {ARABIC, LATIN} from './seed/names'
import {ZONES} from './seed/places'
import type {OfAgent} from './session'

interface Wish {
  agents: number
  offices: number
  people: number
  confirmedRatio: number
}

/**
 * Holds for agents, offices and people separately, not for their sum.
 */
const MOST = 10_000

/** People to practise with, and agents and offices for them. Each run makes others. */
function rehearse(made: Distribution, {agents, offices, people, confirmedRatio}: Wish) {
  // Counts rehearsals alone, before this one is added. The second office of the third rehearsal is
  // thus called "3.2".
  const nth = made.runs.filter(({kind}) => kind === 'rehearsal').length + 1
  const run = {id: randomUUID(), kind: 'rehearsal', name: `${today()} · ${nth}`}
  const random = createRandom(seedOf(run.id))
  const somebody = () => {
    const names = random.next() < 0.5 ? ARABIC : LATIN
    return {firstName: random.pick(names.first), lastName: random.pick(names.last)}
  }
  const list = (count: number) => Array.from({length: count}, (_, index) => index)

  const officeIds = list(offices).map(index => {
    const office = {id: randomUUID(), name: `${nth}.${index + 1}`, runId: run.id}
    made.offices.set(office.id, office)
    return office.id
  })
  const agentIds = list(agents).map(index => {
    const {firstName, lastName} = somebody()
    const id = randomUUID()
    made.agents.set(id, {
      id,
      did: `did:plc:${uuidOf(id)}`,
      name: `${firstName} ${lastName}`,
      role: 'agent',
      status: 'active',
      enabled: true,
      runId: run.id,
      officeId: officeIds[index % offices],
    })
    return id
  })
  for (const index of list(people)) {
    const {name: neighborhood, commune} = random.pick(ZONES)
    const code = made.register.nextCode()
    // The first people of the list are the confirmed ones: 10 people at 0.25 give Math.round(2.5)
    // = 3, so indexes 0 to 2. As agents are dealt out by index too, the confirmed spread evenly
    // over them.
    const confirmed = index < Math.round(people * confirmedRatio)
    made.register.put({
      id: randomUUID(),
      code,
      ...somebody(),
      neighborhood,
      commune,
      runId: run.id,
      cin: `X${code}`,
      phone: `+2126001${code.slice(-5)}`,
      agentId: agentIds[index % agents],
      confirmed,
      confirmedAt: confirmed ? new Date().toISOString() : undefined,
    })
  }
  // Goes to the front, so that the list of runs shows the newest first.
  made.runs.unshift(run)
  return run
}

const today = () => new Date().toISOString().slice(0, 10)

export function runs(world: World) {
  const app = new Hono<OfAgent>()
  app.get('/', c => {
    const told = distributionOf(world).runs.map(({kind, name}): Run => ({kind, name}))
    return ok(c, told)
  })
  app.post('/rehearsal', async c => {
    const fields = await jsonBody(c)
    const [agents, offices, people] = ['agents', 'offices', 'people'].map(name => {
      const count = fields.number(name)
      // The lower bound of 1 also protects the remainders in rehearse, since a remainder by zero
      // is NaN and would find no office or agent.
      if (!Number.isInteger(count) || count < 1 || count > MOST) throw invalid(`Strange "${name}"`)
      return count
    })
    const wish = {agents, offices, people, confirmedRatio: fields.number('confirmedRatio')}
    return ok(c, rehearse(distributionOf(world), wish))
  })
  return app
}
