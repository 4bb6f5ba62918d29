import {createLastWish} from '@/base/last-wish'
import {setDriverDeliveries, setDriverOnline} from '@/lib/rides/api/ride'
import {whereAmI} from '@/lib/rides/drive/where'
import type {Core} from './core'
import {noteOnline} from './online'

/**
 * Whether the driver takes work, and meals with it. Each switch shows at once what was pressed last. That is sent after
 * the press that is on its way: to find the phone's place can take a while.
 */
export function createSwitches({hands, now, tell, during}: Core) {
  async function switchOnline(online: boolean) {
    const at = online ? await whereAmI() : undefined
    const isWished = () => now().provider?.online === online
    if (online && !at) return isWished() && tell({is: 'not located'})
    if (online) noteOnline('driver')
    const {withdrawn} = await setDriverOnline(at ? {online: true, ...at} : {online: false})
    if (online) return
    noteOnline(undefined)
    if (isWished()) tell({is: 'offline', withdrawn})
  }
  const sendOnline = createLastWish(switchOnline)
  const sendFood = createLastWish((deliveries: boolean) => setDriverDeliveries(deliveries))

  async function toggleOnline() {
    const {provider} = now()
    if (!provider) return
    hands.haptic('Light')
    const online = !provider.online
    tell({is: 'switching', to: {online}})
    await during(() => sendOnline(online)).catch(() => {
      // Each press hears of the last one.
      if (now().provider?.online === online) tell({is: 'not switched', back: {online: !online}})
    })
  }

  async function toggleFood() {
    const {provider} = now()
    if (!provider) return
    hands.haptic('Light')
    const deliveries = !provider.deliveries
    tell({is: 'switching', to: {deliveries}})
    await during(() => sendFood(deliveries)).catch(() => {
      if (now().provider?.deliveries === deliveries) {
        tell({is: 'not switched', back: {deliveries: !deliveries}})
      }
    })
  }

  return {toggleOnline, toggleFood}
}
