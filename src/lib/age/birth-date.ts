import {HOUR} from '@/base/time'
import {IS_DEV} from '@/env'

/** A birth date stands for this long before it can be changed again. */
export const BIRTH_DATE_STANDS_MS = (IS_DEV ? 0.001 : 48) * HOUR
