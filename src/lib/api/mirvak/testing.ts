import {hearClock} from './clock'

const answerOf = (time: number) => new Response('', {headers: {date: new Date(time).toUTCString()}})

/** For tests: it is `time` for the backend now, as two answers in a row tell the phone. */
export function tellBackendTime(time: number) {
  for (const ago of [1000, 0]) hearClock(answerOf(time - ago), Date.now())
}
