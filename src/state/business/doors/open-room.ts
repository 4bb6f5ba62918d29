import {navigate} from '@/state/shell/navigation/ref'
import {setOwnStore} from '@/state/studio/rooms/stores'
import type {OpenRoom} from './doors'

/** Opens a page of the own shop, wherever the user has worked last. The rooms bear their own titles. */
export const openOwnRoom: OpenRoom = (_title, {name}) => {
  setOwnStore()
  if (name === 'hours') navigate('BookingsHub', {tab: 'hours'})
  else navigate('MoneyHub')
}
