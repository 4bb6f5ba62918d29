import type {ReactNode} from 'react'
import {createSlot} from '@/base/slot'

/** The screens of the e-mail dialog. */
export enum ScreenID {
  Update = 'Update',
  Verify = 'Verify',
  VerificationReminder = 'VerificationReminder',
  Manage2FA = 'Manage2FA',
}

export {ScreenID as EmailDialogScreenID}

export interface EmailDialogRequest {
  id: ScreenID
  /** Stand above the screen's own text. */
  instructions?: ReactNode[]
  /** Runs once the address is confirmed. */
  onVerify?: () => void
  /** A code for the address was mailed just now. */
  hasCode?: boolean
}

export const openEmailDialog = createSlot<[EmailDialogRequest], void>('openEmailDialog', undefined)
