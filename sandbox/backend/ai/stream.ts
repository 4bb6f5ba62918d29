import {Hono} from 'hono'
import {jsonBody, type Signed, signedIn} from '../../http/backend'
import type {World} from '../../world/world'
import {questionOf, talksOf} from './account'
import {piecesOf, type Reply, replyTo} from './replies'

const PACE_MS = 12
const SLOW_MS = 300
/** Of a long answer, so many words come at once. */
const LONG_STEP = 4

type Step = {name: string; data?: object; afterMs?: number}

/** Answers word by word. */
export function stream(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.post('/', async c => {
    const did = c.get('did')
    const question = questionOf(await jsonBody(c))
    const talks = talksOf(world)
    talks.speaks(did, question.language)
    const steps = stepsOf(replyTo(world, did, question), talks.count(did))
    return new Response(eventsOf(steps), {headers: {'content-type': 'text/event-stream'}})
  })
  return app
}

function stepsOf({text, cards, tries}: Reply, usage: object): Step[] {
  if (tries === 'fail') return [{name: 'error', data: {}}]
  const pace = (index: number) => {
    if (tries === 'slow') return SLOW_MS
    return tries === 'long' && index % LONG_STEP ? 0 : PACE_MS
  }
  const told = tries === 'refuse' ? 'Let me see what I can' : text
  const words = piecesOf(told).map((piece, index) => ({
    name: 'text',
    data: {text: piece},
    afterMs: pace(index),
  }))
  const start = {name: 'start', data: usage}
  if (tries === 'half') return [start, ...words, {name: 'error', data: {}}]
  const end: Step[] = [
    ...(tries === 'refuse' ? [{name: 'retract', data: {text}}] : []),
    ...(cards.length ? [{name: 'cards', data: {cards}}] : []),
    {name: 'done', data: usage},
  ]
  return [start, ...words, ...end]
}

const wait = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))

function eventsOf(steps: Step[]) {
  const encoder = new TextEncoder()
  let isWanted = true
  return new ReadableStream<Uint8Array>({
    async start(to) {
      let hasCut = false
      for (const {name, data = {}, afterMs} of steps) {
        if (afterMs) await wait(afterMs)
        if (!isWanted) return
        const bytes = encoder.encode(`event: ${name}\ndata: ${JSON.stringify(data)}\n\n`)
        // A line does not care where letters end: one of two bytes comes in two pieces.
        const inLetter = hasCut ? -1 : bytes.findIndex(byte => byte > 0xbf) + 1
        if (inLetter > 0) {
          hasCut = true
          to.enqueue(bytes.subarray(0, inLetter))
          await wait(PACE_MS)
          if (!isWanted) return
          to.enqueue(bytes.subarray(inLetter))
        } else to.enqueue(bytes)
      }
      to.close()
    },
    cancel() {
      isWanted = false
    },
  })
}
