import {useEffect, useMemo, useState} from 'react'
import {warmHouseTables} from '@/lib/voz/house-tables/games'
import {HOUSE_WINDOW_MS} from '@/lib/voz/house-tables/measures'
import {houseTablesOf, type SigHouseTable, windowAt} from '@/lib/voz/house-tables/tables'
import {onAppStateChange} from '@/platform/app-state'

const NONE: SigHouseTable[] = []

/** The house's tables of the moment. They are played forward while somebody looks at the list. */
export function useSigHouseTables(count: number, on = true): SigHouseTable[] {
  const [now, setNow] = useState(() => ({window: windowAt(Date.now())}))
  const {window} = now
  useEffect(() => {
    if (!on) return
    // The same window again arms the timer anew: it fired too early.
    const look = () => setNow({window: windowAt(Date.now())})
    const ends = (now.window + 1) * HOUSE_WINDOW_MS
    const timer = setTimeout(look, Math.max(0, ends - Date.now()) + 1)
    const front = onAppStateChange(state => state === 'active' && look())
    return () => {
      clearTimeout(timer)
      front.remove()
    }
  }, [on, now])
  const tables = useMemo(() => (on ? houseTablesOf(window, count) : NONE), [on, window, count])
  useEffect(() => (tables.length ? warmHouseTables(tables) : undefined), [tables])
  return tables
}
