import {whileSamePerson} from '@/base/account-scope'
import {createSerial} from '@/base/serial'
import {AbortError} from '@/lib/errors/kinds'

/**
 * One after the other, for what the own backend takes in the name of whoever is signed in: what still waits when
 * somebody else comes to the phone would change their things, and never goes out.
 */
export function createOwnSerial() {
  const run = createSerial()
  return <T>(key: string, task: () => Promise<T>): Promise<T> => {
    const isSame = whileSamePerson()
    return run(key, async () => {
      if (!isSame()) throw new AbortError()
      return task()
    })
  }
}
