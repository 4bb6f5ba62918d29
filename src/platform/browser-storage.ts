/** The browser's storage, or a plain memory where there is none (tests of rules, private windows). */
interface TextStorage {
  getItem(key: string): string | null
  setItem(key: string, value: string): void
  removeItem(key: string): void
  keys(): string[]
}

function memory(): TextStorage {
  const items = new Map<string, string>()
  return {
    // A map answers undefined for a missing key, but the browser's storage answers null: callers
    // get null from both.
    getItem: key => items.get(key) ?? null,
    setItem: (key, value) => void items.set(key, value),
    removeItem: key => void items.delete(key),
    keys: () => [...items.keys()],
  }
}

function open(): TextStorage {
  try {
    if (typeof window === 'undefined') return memory()
    const storage = window.localStorage
    // Read once as a trial: a browser that refuses its storage throws here or a line earlier, and
    // the memory takes over.
    storage.getItem('')
    return {
      getItem: key => storage.getItem(key),
      setItem: (key, value) => storage.setItem(key, value),
      removeItem: key => storage.removeItem(key),
      keys: () => Object.keys(storage),
    }
  } catch {
    return memory()
  }
}

/**
 * Chosen once as the module loads, so all importers share it.
 */
export const browserStorage = open()
