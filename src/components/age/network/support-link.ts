import {setting} from '@/env/settings'
import {WEB_HOST} from '@/lib/links/hosts'
import {useSession} from '@/state/session'

export enum SupportCode {
  AA_DID = 'AA_DID',
  AA_BIRTHDATE = 'AA_BIRTHDATE',
}

export const ZENDESK_SUPPORT_URL = `https://${WEB_HOST}/support/new`

/** The help desk's own name for the field that says whose account it is. */
const ACCOUNT_FIELD = setting('SUPPORT_ACCOUNT_FIELD')

/** Gives the address of the help desk's form, with what is known already filled in. */
export function useCreateSupportLink() {
  const {currentAccount} = useSession()
  return ({code, email}: {code: SupportCode; email?: string}): string => {
    if (!currentAccount) return ZENDESK_SUPPORT_URL
    const {handle, did} = currentAccount
    const fields = new URLSearchParams({
      tf_anonymous_requester_email: email || currentAccount.email || '',
      tf_description: `[Code: ${code}] — Please write your question below this line.`,
      [ACCOUNT_FIELD]: `${handle} (${did})`,
    })
    return `${ZENDESK_SUPPORT_URL}?${fields}`
  }
}
