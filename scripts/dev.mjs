/**
 * `npm run dev`: the app in the browser, where each saved change shows at once.
 *
 *   --page 8081   the port of the app's page
 *   --port 8290   the first of the sandbox's five ports
 */
import {parseArgs} from 'node:util'
import {install, start} from './run.mjs'

const {values} = parseArgs({
  options: {
    page: {type: 'string', default: '8081'},
    port: {type: 'string', default: '8290'},
  },
})
const {page, port} = values

await install()
const children = [
  start('tsx', [
    ...['watch', '--clear-screen=false', 'sandbox/main.ts'],
    ...['--port', port, '--page', `http://localhost:${page}`],
  ]),
  start('expo', ['start', '--web', '--port', page], {
    env: {EXPO_PUBLIC_SANDBOX_PORT: port, EXPO_PUBLIC_CARD_PUBLISHABLE_KEY: 'pk_sandbox'},
  }),
]
const stop = () => {
  for (const child of children) child.kill()
}
for (const child of children) child.on('exit', stop)
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, stop)
