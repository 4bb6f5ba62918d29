import {useState} from 'react'
import {checkPhoneCode, sendPhoneCode} from '@/lib/account/api/phone-code'
import {RESEND_AFTER} from '@/lib/account/limits'

/** Proves by a code that a phone number belongs to whoever has it typed in. */
export function usePhoneProof() {
  const [sent, setSent] = useState<{to?: string; deadline: number}>({deadline: 0})
  return {
    /** The number that the newest code went to. */
    sentTo: sent.to,
    /** From then on another code can be sent. */
    deadline: sent.deadline,
    async send(number: string) {
      await sendPhoneCode(number)
      setSent({to: number, deadline: Date.now() + RESEND_AFTER})
    },
    /** Gives the ticket that a sign-up wants. */
    check: checkPhoneCode,
  }
}
