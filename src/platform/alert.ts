import {Alert} from 'react-native'
import {createStore} from '@/base/store'
import {forWhoIsAsked} from './alert-buttons'

export interface AlertButton {
  text?: string
  onPress?: () => void
  style?: 'default' | 'cancel' | 'destructive'
}

export interface AlertOptions {
  /** Whether a tap beside it or the back button closes it. */
  cancelable?: boolean
  onDismiss?: () => void
}

export interface WaitingAlert {
  id: number
  title: string
  message?: string
  buttons: AlertButton[]
  options: AlertOptions
}

/** What the app has to draw itself. The phone draws its alerts: nothing ever waits here. */
export const waitingAlerts = createStore<readonly WaitingAlert[]>([])

export function showAlert(
  title: string,
  message?: string,
  buttons?: AlertButton[],
  options?: AlertOptions,
) {
  Alert.alert(title, message, buttons && forWhoIsAsked(buttons, options), options)
}
