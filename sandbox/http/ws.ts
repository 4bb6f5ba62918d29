import {createRequire} from 'node:module'
import {dirname, join} from 'node:path'
import type * as Ws from 'ws'

/**
 * The package's form for Node, by its file: the test runner resolves packages as a browser would, and
 * a browser has no socket server.
 */
const require = createRequire(import.meta.url)
const ws: typeof Ws = require(join(dirname(require.resolve('ws/package.json')), 'index.js'))

export const {WebSocket, WebSocketServer} = ws
