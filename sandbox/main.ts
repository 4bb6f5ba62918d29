import {parseArgs} from 'node:util'
import {startSandbox} from './server'

const {values} = parseArgs({
  options: {
    port: {type: 'string', default: '8290'},
    app: {type: 'string', default: 'dist/web'},
    // Where the app is opened when a development server shows it.
    page: {type: 'string'},
    posts: {type: 'string', default: '0'},
    products: {type: 'string', default: '0'},
    messages: {type: 'string', default: '0'},
  },
})

const options = {
  port: Number(values.port),
  app: values.app,
  posts: Number(values.posts),
  products: Number(values.products),
  messages: Number(values.messages),
}

startSandbox(options).then(
  ({address, accounts}) => {
    const {handle, password} = accounts.amina
    console.log(`\n  ${values.page ?? address}\n\n  Sign in as ${handle} with ${password}\n`)
  },
  (error: NodeJS.ErrnoException) => {
    if (error.code !== 'EADDRINUSE') throw error
    console.error(`Ports ${options.port} to ${options.port + 4} must be free: try --port 8300`)
    process.exit(1)
  },
)
