import {useEffect} from 'react'

/**
 * Asks for the next page, wherever a list goes on by itself. With every drawing that still wants it: a page can be there
 * before anything was drawn as on its way, and then `asksOn` never turns to tell that another one is due.
 */
export function useAskOn(asksOn: boolean, ask: () => unknown) {
  useEffect(() => {
    if (asksOn) void ask()
  })
}
