import {kindOf} from '@/lib/errors/kinds'
import {getMirvakApiClient, MirvakApiError, unwrap} from './client'

type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'

/**
 * Any request to the own backend that has no call of its own. `path` begins at the backend's root.
 *
 *     apiCall('GET', path).then(promised(readOrder))
 */
export async function apiCall(
  method: Method,
  path: string,
  body?: unknown,
  {timeoutMs}: {timeoutMs?: number} = {},
): Promise<unknown> {
  const client = getMirvakApiClient()
  switch (method) {
    case 'GET':
      return unwrap(await client.get(path))
    case 'POST':
      return unwrap(
        await (timeoutMs ? client.postLong(path, body, timeoutMs) : client.post(path, body)),
      )
    case 'PUT':
      return unwrap(await client.put(path, body))
    case 'PATCH':
      return unwrap(await client.patch(path, body))
    case 'DELETE':
      return unwrap(await client.delete(path))
    default:
      return undefined
  }
}

type Query = Record<string, string | number | boolean | null | undefined>

/** Adds the values that are given as a form writes them. A path that ends in "?" keeps it without any. */
export function formQuery(path: string, query: Query): string {
  const given = Object.entries(query).filter(([, value]) => value !== undefined && value !== null)
  const text = new URLSearchParams(given.map(([name, value]) => [name, String(value)])).toString()
  if (path.endsWith('?')) return path + text
  return text ? `${path}?${text}` : path
}

/** The values that say something: no empty text, no 0, no false. */
export const ifSet = (query: Query): Query =>
  Object.fromEntries(Object.entries(query).filter(([, value]) => value))

/** An id comes from links and other people's records: in a path it stays one step, and a step down. */
function checkStep(id: string) {
  if (id && id !== '.' && id !== '..') return id
  throw new MirvakApiError('Not an id', 400, 'INVALID_ID')
}

export const idInPath = (id: string) => encodeURIComponent(checkStep(id))

/** For the paths that take ids as they are: colons and the like stay. */
export const plainIdInPath = (id: string) =>
  checkStep(id).replace(/[/?#%\\\s]/g, encodeURIComponent)

/** Gives a wish its key, and the same one to the same wish, until `end` tells that its fate is known. */
export type KeepIntent = (wish: object, name?: string) => {requestKey: string; end: () => void}

/**
 * For what must not be made twice. As long as the backend has not said yes or no, the same contents go
 * out with the same `requestKey`, by which it knows what it has made already.
 *
 *     const pay = createKeyed(requestPayout, keepIntent('payout'), ({currency}) => currency)
 *
 * Where one form serves several, such as a payout for each currency, `nameOf` tells them apart: what is
 * asked for one of them does not end the intent of another, whose answer was lost.
 */
export function createKeyed<Input extends {requestKey?: string}, T>(
  send: (input: Input) => Promise<T>,
  keep: KeepIntent,
  nameOf?: (input: Omit<Input, 'requestKey'>) => string | undefined,
) {
  const ask = async (input: Omit<Input, 'requestKey'>): Promise<T> => {
    const {requestKey, end} = keep(input, nameOf?.(input))
    try {
      const made = await send({...input, requestKey} as Input)
      end()
      return made
    } catch (error) {
      if (kindOf(error) === 'refused') end()
      throw error
    }
  }
  /** For a look for what was made although its answer was lost. If so, the same contents are a new wish from then on. */
  ask.looks =
    <Rest extends unknown[], Found>(
      find: (input: Omit<Input, 'requestKey'>, ...rest: Rest) => Promise<Found>,
    ) =>
    async (input: Omit<Input, 'requestKey'>, ...rest: Rest) => {
      const found = await find(input, ...rest)
      if (found) keep(input, nameOf?.(input)).end()
      return found
    }
  return ask
}
