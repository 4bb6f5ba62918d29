/** Rows are drawn one a frame: those of a few frames go out together. */
const GATHER_MS = 100

/**
 * Makes few requests of many questions: those that come within a moment go out together, `most` at a time.
 * `ask` gives what finds the answer to each of them.
 */
export function createGather<Question, Answer>(
  most: number,
  ask: (questions: Question[]) => Promise<(question: Question) => Answer>,
) {
  interface Waiting {
    question: Question
    resolve: (answer: Answer) => void
    reject: (error: unknown) => void
  }
  let waiting: Waiting[] = []

  const send = async (asked: Waiting[]) => {
    try {
      const answerTo = await ask(asked.map(({question}) => question))
      for (const {question, resolve} of asked) resolve(answerTo(question))
    } catch (error) {
      for (const {reject} of asked) reject(error)
    }
  }
  const sendAll = () => {
    const all = waiting
    waiting = []
    for (let at = 0; at < all.length; at += most) void send(all.slice(at, at + most))
  }

  return (question: Question): Promise<Answer> =>
    new Promise((resolve, reject) => {
      if (!waiting.length) setTimeout(sendAll, GATHER_MS)
      waiting.push({question, resolve, reject})
    })
}
