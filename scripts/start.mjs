/** `npm start`: the app in the browser at phone size, with a stand-in for every server. */
import {buildWeb, install, orEnd, start, webFolder} from './run.mjs'

await install()
orEnd(await buildWeb())
const sandbox = start('tsx', ['sandbox/main.ts', '--app', webFolder, ...process.argv.slice(2)])
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => sandbox.kill(signal))
sandbox.on('exit', code => process.exit(code ?? 0))
