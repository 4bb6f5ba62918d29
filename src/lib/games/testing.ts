/** What the tests and benchmarks of the games share: house players play whole matches. */

interface Match {
  seed: number
  phase: string
}

const OVER = ['over', 'matchOver']
const STEPS_MAX = 20_000

/** Plays a match to its end, and tells how it got there. `check` sees every step. */
export function playToEnd<State extends Match, Action, Step extends {state: State}>(
  start: State,
  choose: (state: State) => Action,
  apply: (state: State, action: Action) => Step,
  check?: (before: State, action: Action, step: Step) => void,
): {state: State; actions: Action[]} {
  const actions: Action[] = []
  let state = start
  while (!OVER.includes(state.phase)) {
    if (actions.length === STEPS_MAX) throw new Error(`seed ${start.seed}: the match does not end`)
    const action = choose(state)
    const step = apply(state, action)
    check?.(state, action, step)
    actions.push(action)
    state = step.state
  }
  return {state, actions}
}

/** The code with which the rules refuse what is tried, or null. */
export function refusalOf(
  rules: abstract new (...args: never[]) => {code: string},
  attempt: () => unknown,
): string | null {
  try {
    attempt()
    return null
  } catch (error) {
    if (error instanceof rules) return error.code
    throw error
  }
}

/** How long the choices of some matches took, sorted, in milliseconds; `counts` picks the choices. */
export function timeChoices<State extends Match, Action>(
  matches: readonly State[],
  choose: (state: State) => Action,
  apply: (state: State, action: Action) => {state: State},
  counts: (action: Action) => boolean,
  clock: () => number,
): number[] {
  const times: number[] = []
  const timed = (state: State) => {
    const started = clock()
    const action = choose(state)
    if (counts(action)) times.push(clock() - started)
    return action
  }
  for (const start of matches) playToEnd(start, timed, apply)
  return times.sort((a, b) => a - b)
}
