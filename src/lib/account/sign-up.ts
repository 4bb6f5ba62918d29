import {MIN_PASSWORD} from '@/lib/account/limits'
import {isUnderAge} from '@/lib/strings/dates'
import {validate} from '@/lib/strings/email-address'
import {toE164} from '@/lib/strings/phone-number'

export type SignupMethod = 'email' | 'phone'

export type SignupField = 'email' | 'password' | 'date-of-birth' | 'phone' | 'code' | 'handle'

export type InfoProblem =
  | 'phone-invalid'
  | 'email-missing'
  | 'email-invalid'
  | 'email-doubtful'
  | 'password-missing'
  | 'password-short'
  | 'birth-date-missing'
  | 'too-young'

/** The field that each problem belongs to. A doubtful address may be right: no field is marked. */
export const FIELD_OF: Record<InfoProblem, SignupField | undefined> = {
  'phone-invalid': 'phone',
  'email-missing': 'email',
  'email-invalid': 'email',
  'email-doubtful': undefined,
  'password-missing': 'password',
  'password-short': 'password',
  'birth-date-missing': 'date-of-birth',
  'too-young': 'date-of-birth',
}

interface Info {
  method: SignupMethod
  email: string
  phone: string
  password: string
  birthDate?: Date
  minAge: number
  /** Whether the address looks mistyped and was not yet sent on a second time. */
  isDoubtful: (email: string) => boolean
}

/** The first thing that keeps somebody on the first step, from the top of the form downwards. */
export function findProblem(info: Info): InfoProblem | undefined {
  const {method, email, phone, password, birthDate, minAge, isDoubtful} = info
  if (method === 'phone') {
    if (!toE164(phone)) return 'phone-invalid'
  } else {
    if (!email) return 'email-missing'
    if (!validate(email)) return 'email-invalid'
    if (isDoubtful(email)) return 'email-doubtful'
    if (!password) return 'password-missing'
  }
  if (password.length < MIN_PASSWORD) return 'password-short'
  if (!birthDate) return 'birth-date-missing'
  if (isUnderAge(birthDate, minAge)) return 'too-young'
}
