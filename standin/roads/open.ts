import {afterEach, expect} from 'vitest'
import {startSandbox} from '../../sandbox/server'
import {signIn} from '../owner/sign-in'
import {type Phone, type PhoneOptions, startPhone} from '../phone'

const bundle = process.env.APP_BUNDLE
if (!bundle) throw new Error('APP_BUNDLE names the folder of the app as it was exported for phones')

const open: Phone[] = []
afterEach(() => {
  for (const phone of open.splice(0)) phone.close()
})

type Options = Omit<PhoneOptions, 'bundle'> & {
  /** A seeded account, by its short name. */
  as?: string
}

/** Servers of its own, and phones that reach them. What a real phone would have thrown fails the road. */
export async function openWorld() {
  const sandbox = await startSandbox({port: 0})
  const start = async (options: Omit<PhoneOptions, 'bundle'> = {}) => {
    const settings = {...sandbox.settings, IS_INTERNAL: 'true', ...options.settings}
    const phone = await startPhone({...options, bundle: bundle!, settings})
    open.push(phone)
    return phone
  }
  return {
    sandbox,
    async openPhone({as, ...options}: Options = {}) {
      const phone = await start(options)
      if (as) await signIn(phone, sandbox.accounts[as])
      return phone
    },
    /** Ends the app, as a phone does that needs the room, and starts it again with what it kept. */
    restart(phone: Phone, options: Options = {}) {
      phone.close()
      return start({...options, memory: phone.memory})
    },
  }
}

/** As one text: of a list, reports tell only how long it is. */
export const expectNoFaults = ({faults}: Phone) => expect(faults.told().join('\n\n')).toBe('')
