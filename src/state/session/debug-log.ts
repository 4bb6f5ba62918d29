/**
 * Marks the places where a developer can watch the session. They record nothing, and must never reach
 * the logger or a crash report: the entries hold whole accounts, tokens included.
 */
export function addSessionDebugLog(_entry: {type: string; [detail: string]: unknown}) {}

export function addSessionErrorLog(_did: string, _event: string) {}

export function wrapSessionReducerForLogging<State, Action>(
  reducer: (state: State, action: Action) => State,
) {
  return (prevState: State, action: Action): State => {
    const nextState = reducer(prevState, action)
    addSessionDebugLog({type: 'reducer:call', prevState, action, nextState})
    return nextState
  }
}
