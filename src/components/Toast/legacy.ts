import {show as showToast, type ToastType} from '@/state/shell/toasts'

const types = new Map<string, ToastType>([
  ['default', 'default'],
  ['success', 'success'],
  ['error', 'error'],
  ['warning', 'warning'],
  ['info', 'info'],
  ['xmark', 'error'],
  ['exclamation-circle', 'warning'],
  ['circle-exclamation', 'warning'],
  ['check', 'success'],
  ['clipboard-check', 'success'],
])

/** The kind of a toast, by the name of its icon. */
export const convertLegacyToastType = (name: string): ToastType => types.get(name) ?? 'default'

export function show(message: string, type = 'default') {
  showToast(message, {type: convertLegacyToastType(type)})
}
