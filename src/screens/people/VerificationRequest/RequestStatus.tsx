/*
 * Draws the chip of a status. The label from `getStatusDisplay` is translated if STATUS_NAMES has
 * it and shown as it is otherwise.
 */
import {useLingui} from '@lingui/react'
import {StatusChip} from '@/components/studio-kit/StatusChip'
import {useStatusColors} from '@/components/theme'
import {getStatusDisplay, STATUS_NAMES} from './look'

/** How far a request for a badge is. */
export function RequestStatus({status}: {status: string}) {
  const {_} = useLingui()
  const {label, ...look} = getStatusDisplay(status, useStatusColors())
  const name = Object.hasOwn(STATUS_NAMES, label) ? _(STATUS_NAMES[label]) : label
  return <StatusChip {...look} label={name} />
}
