import {parseArgs} from 'node:util'
import {startSandbox} from './server'

const {values} = parseArgs({
  options: {
    port: {type: 'string', default: '8290'},
    app: {type: 'string', default: 'dist/web'},
  },
})

startSandbox({port: Number(values.port), app: values.app}).then(({address, accounts}) => {
  const {handle, password} = accounts.amina
  console.log(`\n  ${address}\n\n  Sign in as ${handle} with ${password}\n`)
})
