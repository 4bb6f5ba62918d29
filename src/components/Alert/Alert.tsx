import {showAlert, waitingAlerts} from '@/platform/alert'
import {AlertCard} from './AlertCard'

/** A short message with buttons that nothing else can be done beside. The platform shows it. */
export const Alert = {alert: showAlert}

/** Shows the alerts of platforms that have none of their own. On a phone it draws nothing. */
export function GlobalAlertHost() {
  const first = waitingAlerts.useValue(alerts => alerts[0])
  return first ? <AlertCard key={first.id} {...first} /> : null
}
