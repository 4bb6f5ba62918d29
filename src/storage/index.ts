import {useMemo, useSyncExternalStore} from 'react'
import {logger} from '@/logger'
import {type FastStore, openFastStore} from '@/platform/fast-store'

type Path = readonly string[]

/** What another version of the app left behind may be something else by now: each kind has its reader. */
type Read<T> = (value: unknown) => T | undefined

/**
 * A store of small values on this phone, kept under its id. Reads and writes take effect at once and
 * never throw: what can't be read counts as unset, and what can't be written lives as long as the app.
 */
export class Storage {
  private readonly id: string
  private readonly store: FastStore
  private readonly listeners = new Set<() => void>()
  /** A full phone takes nothing more. An order that is pressed again must be the same one there, too. */
  private readonly unwritten = new Map<string, string>()

  constructor({id}: {id: string}) {
    this.id = id
    this.store = openFastStore(id)
  }

  get(path: Path): unknown
  get<T>(path: Path, read: Read<T>): T | undefined
  get(path: Path, read: Read<unknown> = asItIs) {
    return this.decode(this.text(path), read)
  }

  set(path: Path, value: unknown) {
    if (value === undefined) return this.remove(path)
    const text = JSON.stringify(value)
    const name = key(path)
    this.unwritten.set(name, text)
    // Writing takes the phone long; much is written as it stands already.
    this.change('write', () => {
      if (this.store.get(name) !== text) this.store.set(name, text)
      this.unwritten.delete(name)
    })
  }

  /** Whether it outlives the app: a full phone takes nothing more. */
  isKept(path: Path): boolean {
    return !this.unwritten.has(key(path))
  }

  remove(path: Path) {
    this.unwritten.delete(key(path))
    this.change('remove', () => this.store.remove(key(path)))
  }

  removeAll() {
    this.unwritten.clear()
    this.change('clear', () => this.store.removeAll())
  }

  /** The stored text, which changes exactly when the value does. */
  text(path: Path): string | undefined {
    try {
      return this.unwritten.get(key(path)) ?? this.store.get(key(path))
    } catch (e) {
      logger.error('storage: failed to read', {id: this.id, safeMessage: String(e)})
      return undefined
    }
  }

  decode(text: string | undefined): unknown
  decode<T>(text: string | undefined, read: Read<T>): T | undefined
  decode(text: string | undefined, read: Read<unknown> = asItIs) {
    if (text === undefined) return undefined
    try {
      const known = read(JSON.parse(text))
      if (known === undefined) logger.warn('storage: a value is of no use', {id: this.id})
      return known
    } catch (e) {
      logger.error('storage: a value is not readable', {id: this.id, safeMessage: String(e)})
      return undefined
    }
  }

  /** Those of these names, of files say, that no value holds. */
  unnamed(names: readonly string[]): string[] {
    const texts = [...this.store.texts(), ...this.unwritten.values()]
    return names.filter(name => !texts.some(text => text.includes(name)))
  }

  subscribe = (listener: () => void) => {
    this.listeners.add(listener)
    return () => {
      this.listeners.delete(listener)
    }
  }

  private change(action: string, run: () => void) {
    try {
      run()
    } catch (e) {
      logger.error(`storage: failed to ${action}`, {id: this.id, safeMessage: String(e)})
    }
    for (const listener of [...this.listeners]) listener()
  }
}

const asItIs = (value: unknown) => value

/** A path begins with a DID or is a name alone, and a DID holds no slash: no two paths meet. */
const key = (path: Path) => path.join('/')

/** Values of this phone, whoever is signed in: `[name]`. */
export const device = new Storage({id: 'mirvak_device'})

/** Values of one account on this phone: `[did, name]`, with "pwi" while nobody is signed in. */
export const account = new Storage({id: 'mirvak_account'})

/** Follows one value: `const [city, setCity] = useStorage(account, [did, 'placeCity'], text)`. */
export function useStorage(scope: Storage, path: Path): [unknown, (value: unknown) => void]
export function useStorage<T>(
  scope: Storage,
  path: Path,
  read: Read<T>,
): [T | undefined, (value: T | undefined) => void]
export function useStorage(
  scope: Storage,
  path: Path,
  read: Read<unknown> = asItIs,
): [unknown, (value: unknown) => void] {
  const text = useSyncExternalStore(
    scope.subscribe,
    () => scope.text(path),
    () => scope.text(path),
  )
  // The same text must give the same object, or an effect that depends on it would never rest.
  const value = useMemo(() => scope.decode(text, read), [scope, text, read])
  return [value, next => scope.set(path, next)]
}
