import {having, need, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, MirvakApiError} from '@/lib/api/mirvak/client'

/** Why a number could not be proven: "WRONG_CODE", "UNREACHABLE", or what else the backend names. */
export class PhoneSignupError extends Error {
  override name = 'PhoneSignupError'

  constructor(readonly code: string) {
    super(`Phone sign-up: ${code || 'failed'}`)
  }
}

async function ask(path: string, body: object, client = getMirvakApiClient()) {
  try {
    return await client.postNoAuth(`/api/v1/users/phone/${path}`, body)
  } catch (error) {
    if (!(error instanceof MirvakApiError)) throw error
    throw new PhoneSignupError(error.status === 0 ? 'UNREACHABLE' : (error.code ?? ''))
  }
}

/** Has a sign-up code sent to the number, which is in E.164 form. */
export async function sendPhoneCode(phone: string): Promise<void> {
  await ask('code', {phone})
}

/** Gives the ticket that proves that the number received the code. */
export async function checkPhoneCode(phone: string, code: string): Promise<string> {
  const {data} = await ask('verify', {phone, code})
  const proof = having({ticket: need(text)})(data)
  if (!proof) throw new PhoneSignupError('')
  return proof.ticket
}
