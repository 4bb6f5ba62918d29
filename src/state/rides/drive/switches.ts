import {createOnce} from '@/base/once'
import {setDriverDeliveries, setDriverOnline} from '@/lib/rides/api/ride'
import {whereAmI} from '@/lib/rides/drive/where'
import type {Core} from './core'
import {noteOnline} from './online'

/** Whether the driver takes work, and meals with it. Each switch shows at once what was pressed. */
export function createSwitches({hands, now, tell, during}: Core) {
  async function switchOnline(online: boolean) {
    const at = online ? await whereAmI() : undefined
    if (online && !at) return tell({is: 'not located'})
    if (online) noteOnline('driver')
    const {withdrawn} = await setDriverOnline(at ? {online: true, ...at} : {online: false})
    if (online) return
    noteOnline(undefined)
    tell({is: 'offline', withdrawn})
  }

  const toggleOnline = createOnce(async () => {
    const {provider} = now()
    if (!provider) return
    hands.haptic('Light')
    const {online} = provider
    tell({is: 'switching', to: {online: !online}})
    const change = during(() => switchOnline(!online))
    await change.catch(() => tell({is: 'not switched', back: {online}}))
  })

  const toggleFood = createOnce(async () => {
    const {provider} = now()
    if (!provider) return
    hands.haptic('Light')
    const {deliveries} = provider
    tell({is: 'switching', to: {deliveries: !deliveries}})
    const change = during(() => setDriverDeliveries(!deliveries))
    await change.catch(() => tell({is: 'not switched', back: {deliveries}}))
  })

  return {toggleOnline, toggleFood}
}
