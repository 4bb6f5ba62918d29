import {afterAll, vi} from 'vitest'

const intl = Object.getOwnPropertyDescriptors(Intl)

// Files that share a worker share nothing that another one has left behind: neither a module that was changed, nor
// a setting, nor a page that is still drawn.
afterAll(async () => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  delete globalThis.__MIRVAK_SETTINGS__
  Object.defineProperties(Intl, intl)
  if (typeof document === 'object') {
    const {cleanup} = await import('@testing-library/react')
    cleanup()
    document.body.replaceChildren()
    localStorage.clear()
  }
  // What a page still loads would be there for the next file, with the settings of none.
  await vi.dynamicImportSettled()
  vi.resetModules()
})
