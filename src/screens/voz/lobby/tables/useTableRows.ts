import {useLingui} from '@lingui/react/macro'
import {useEffect, useMemo, useRef, useState} from 'react'
import {useReading} from '@/components/kit/reading'
import {IS_GAMES_APP} from '@/env'
import {HOUSE_TABLES_MAX} from '@/lib/voz/house-tables/measures'
import {SIG_TABLES} from '@/lib/voz/screen/editions'
import {useAppState} from '@/platform/app-state'
import {useSession} from '@/state/session'
import {useSigFriends} from '@/state/voz/friends/useSigFriends'
import {useSigHouseTables} from '@/state/voz/house-tables/useSigHouseTables'
import {useSigOpenTables} from '@/state/voz/open-tables/useSigOpenTables'
import type {OnlineState} from './OpenTables'
import {houseRow, onlineRow, type TableRow} from './rows'

interface Input {
  /** The lobby is in front. */
  lobbyShown: boolean
  /** The list can be seen in it. */
  inSight: boolean
}

/** The tables of the lobby: those of people first, then the house's. Only the games edition has the former. */
export function useTableRows({lobbyShown, inSight}: Input) {
  const {i18n} = useLingui()
  const {rtl} = useReading()
  const me = useSession().currentAccount?.did
  const enabled = IS_GAMES_APP && SIG_TABLES
  const isSeen = lobbyShown && inSight
  const {people} = useSigFriends({me, enabled, inSight: false})
  const dids = people.flatMap(({did, you, them}) => (you && them ? [did] : [])).join(' ')
  const friends = useMemo(() => new Set(dids.split(' ')), [dids])
  const {on, tables, isFailed, retry} = useSigOpenTables({me, enabled, inSight: isSeen, friends})
  const isActive = useAppState() === 'active'
  const house = useSigHouseTables(HOUSE_TABLES_MAX, lobbyShown && isActive)

  const translate = i18n._.bind(i18n)
  const rows: TableRow[] = [
    ...(tables ?? []).map(table => onlineRow(table, rtl, translate)),
    ...house.map(table => houseRow(table, rtl, translate)),
  ]
  const online: OnlineState = !on
    ? 'off'
    : isFailed
      ? 'failed'
      : !tables
        ? 'loading'
        : tables.length
          ? 'there'
          : 'empty'
  return {rows, online, retry}
}

interface Sight {
  /** The list is known, and whole. */
  isSure: boolean
  lobbyShown: boolean
}

/** The table that was tapped, as the list has it now. One that has left the list is kept, and gone. */
export function useShownTable(rows: readonly TableRow[], {isSure, lobbyShown}: Sight) {
  const [kept, setKept] = useState<TableRow | null>(null)
  const [isOpen, setOpen] = useState(false)
  const latest = useRef(isOpen)
  useEffect(() => {
    latest.current = isOpen
    return () => {
      latest.current = false
    }
  }, [isOpen])
  // A friend in the sheet, or a banner, can lead to another table: nothing stays over that.
  if (isOpen && !lobbyShown) setOpen(false)
  const now = kept && rows.find(({id, kind}) => id === kept.id && kind === kept.kind)
  const shown = now ?? (kept && isSure ? {...kept, gone: true} : kept)
  return {
    shown,
    isOpen,
    /** As of now, for what takes a while. */
    isStillOpen: () => latest.current,
    open(row: TableRow) {
      setKept(row)
      setOpen(true)
    },
    close() {
      // What a sheet shows as it leaves is what it showed last.
      setKept(shown)
      setOpen(false)
    },
  }
}
