import {createStore} from '@/base/store'
import type {AlertButton, AlertOptions, WaitingAlert} from './alert'
import {forWhoIsAsked} from './alert-buttons'

/** A browser's own alerts have no buttons to choose from, so the app draws them, the oldest first. */
export const waitingAlerts = createStore<readonly WaitingAlert[]>([])

let lastId = 0

export function showAlert(
  title: string,
  message?: string,
  buttons: AlertButton[] = [],
  options: AlertOptions = {},
) {
  const alert = {id: ++lastId, title, message, buttons: forWhoIsAsked(buttons, options), options}
  waitingAlerts.set(before => [...before, alert])
}
