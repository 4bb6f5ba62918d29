import {onTestFinished} from 'vitest'
import {startSandbox} from '../../sandbox/server'
import {signIn} from '../owner/sign-in'
import {type Phone, type PhoneOptions, startPhone} from '../phone'

const bundle = process.env.APP_BUNDLE
if (!bundle) throw new Error('APP_BUNDLE names the folder of the app as it was exported for phones')

type Options = Omit<PhoneOptions, 'bundle'> & {
  /** A seeded account, by its short name. */
  as?: string
}

/** Servers for one road, and phones that reach them. Both end with it. */
export async function openWorld() {
  const sandbox = await startSandbox({port: 0})
  /** With what they were started. */
  const phones = new Map<Phone, Options>()
  onTestFinished(async () => {
    for (const phone of phones.keys()) phone.close()
    await sandbox.close()
    // What a real phone would have thrown fails a road, also one that has failed by what came of it.
    const faults = [...phones.keys()].flatMap(phone => phone.faults.told())
    if (faults.length) throw new Error(`The app threw on the phone\n\n${faults.join('\n\n')}`)
  })
  const start = async (options: Omit<PhoneOptions, 'bundle'>) => {
    const settings = {...sandbox.settings, IS_INTERNAL: 'true', ...options.settings}
    const phone = await startPhone({...options, bundle: bundle!, settings})
    phones.set(phone, options)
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
    restart(phone: Phone, news: Pick<Options, 'link' | 'push'> = {}) {
      phone.close()
      return start({
        ...phones.get(phone),
        link: undefined,
        push: undefined,
        ...news,
        memory: phone.memory,
      })
    },
  }
}
