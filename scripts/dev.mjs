/** `npm run dev`: the app at http://localhost:8081, where each saved change shows at once. */
import {install, start} from './run.mjs'

await install()
const children = [
  start('tsx', ['watch', '--clear-screen=false', 'sandbox/main.ts']),
  start('expo', ['start', '--web', '--port', '8081']),
]
const stop = () => {
  for (const child of children) child.kill()
}
for (const child of children) child.on('exit', stop)
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, stop)
