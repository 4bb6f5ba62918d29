import type {IncomingMessage} from 'node:http'
import type {Duplex} from 'node:stream'
import {readBackendToken} from '../http/backend'
import type {World} from '../world/world'

/** Who dials a line of the games. Nobody: they are turned away at the door. */
export function whoDials(
  world: World,
  {url = ''}: IncomingMessage,
  socket: Duplex,
  isRefused = false,
): string | undefined {
  const token = new URL(url, 'http://sandbox').searchParams.get('token') ?? ''
  try {
    const did = readBackendToken(world, token)
    if (!isRefused) return did
  } catch {}
  socket.end('HTTP/1.1 401 Unauthorized\r\n\r\n')
}
