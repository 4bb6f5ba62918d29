import type {Sandbox} from '../../sandbox/server'
import {signIn} from '../../standin/owner/sign-in'
import {type Phone, type PhoneOptions, startPhone} from '../../standin/phone'

/** Until nothing more comes of what was done. */
export const rest = ({hand}: Phone) => hand.rest(600, 5000)

export async function startSignedIn(sandbox: Sandbox, options: PhoneOptions) {
  const phone = await startPhone({...options, settings: sandbox.settings})
  await signIn(phone, sandbox.accounts.amina)
  await rest(phone)
  return phone
}

/** The apps go on by themselves, and hear of promises that fail: nothing else would end the process. */
export const runToEnd = (task: Promise<void>) =>
  task.then(
    () => process.exit(),
    error => {
      console.error(error)
      process.exit(1)
    },
  )
