/*
 * Runs a card table inside a live stream. The host opens a private table tied to the stream, while
 * a viewer looks for that table's code until it is there and then watches. Both go through
 * `LiveTable`, which shows the waiting room until a table and a view have come, and after that the
 * real table in the measured box. On the host's side, changes of the table are also handed up
 * through `onSeats`, with the means to deal and to give a seat away.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Cloth} from '@/components/games/card-table/cloth/Cloth'
import {LiveBox} from '@/components/games/card-table/live/LiveBox'
import {LivePlace} from '@/components/games/card-table/live/LivePlace'
import {LiveStart} from '@/components/games/card-table/live/LiveStart'
import {Text} from '@/components/Text/Text'
import {ThemeProvider} from '@/components/theme'
import type {LiveSeats} from '@/lib/games/live-table/seats'
import {FONT, T} from '@/lib/games/look/table'
import {findLiveTable, type TableRecord} from '@/lib/mariass/api/tables'
import type {TableOpening} from '@/lib/mariass/match/opening'
import {SEATS, type Seat} from '@/lib/mariass/seats'
import {sayName} from '@/lib/voz/table/say-name'
import {getCurrentState} from '@/platform/app-state'
import {useOnlineTable} from '@/state/mariass/online/useOnlineTable'
import {useCurrentAccountProfile} from '@/state/people/useCurrentAccountProfile'
import {TableBoxContext} from '../layout/useTableLayout'
import {onlineDriver, seatNames} from '../online-driver'
import {Table} from '../Table'

/**
 * Sets both the pace of looking for a table's code and the wait before an open connection without
 * a table is tried again.
 */
const AGAIN_MS = 4000
/** What a low table takes. */
const LEAST = 320

interface Box {
  width: number
  height: number
}

interface Props {
  role: 'host' | 'viewer'
  streamId: string | null | undefined
  box: Box
  onSeats: (seats: LiveSeats) => void
}

/** The card table of a live: its host opens it, and everybody else looks on. */
export function LiveMariass({role, streamId, box, onSeats}: Props) {
  const isHost = role === 'host'
  // The host passes no stream, which keeps the lookup idle: it creates the table and needs no
  // code.
  const code = useTableOf(isHost ? undefined : streamId)
  const {t} = useLingui()
  // Stays undefined while the host has no stream id or the viewer has no code, and then the
  // waiting room stands in for the table.
  const opening: TableOpening | undefined = isHost
    ? streamId
      ? {kind: 'create', rules: {}, name: '', private: true, live: streamId}
      : undefined
    : code
      ? {kind: 'watch', code}
      : undefined
  // The stream id is the key of `LiveTable`, so another stream mounts it afresh with its own
  // connection state.
  return (
    <ThemeProvider theme="dark">
      <LiveBox testID="liveMariass" box={box} least={LEAST}>
        {size =>
          opening ? (
            <LiveTable
              key={streamId}
              opening={opening}
              isHost={isHost}
              onSeats={onSeats}
              box={size}
            />
          ) : (
            <Waiting box={size} note={t`The game begins soon`} />
          )
        }
      </LiveBox>
    </ThemeProvider>
  )
}

/** The code of a live's table, as soon as there is one. */
function useTableOf(streamId: string | null | undefined): string | undefined {
  const [code, setCode] = useState<string>()
  // Looks at once and then every four seconds. Storing the code runs the effect again: the cleanup
  // stops the timer, and the early return starts no new one.
  useEffect(() => {
    if (!streamId || code) return
    // A lookup may answer after the cleanup has run; this flag keeps such a late answer out of the
    // state.
    let isWanted = true
    const look = async () => {
      // In the background the timer may still fire, but no request is made.
      if (getCurrentState() === 'background') return
      const table = await findLiveTable(streamId)
      if (isWanted && table) setCode(table.code)
    }
    void look()
    const timer = setInterval(() => void look(), AGAIN_MS)
    return () => {
      isWanted = false
      clearInterval(timer)
    }
  }, [streamId, code])
  return code
}

interface TableProps {
  opening: TableOpening
  isHost: boolean
  box: Box
  onSeats: (seats: LiveSeats) => void
}

function LiveTable({opening, isHost, box, onSeats}: TableProps) {
  const {t} = useLingui()
  const online = useOnlineTable({opening})
  const {table, view, status, reconnect, hold, deal} = online
  const own = useCurrentAccountProfile()
  const isOpen = status === 'open'

  // An answer that does not come is asked for again.
  const {attempt} = online
  // An effect event calls the newest `reconnect` without making it a dependency, so a new function
  // does not restart the wait.
  const again = useEffectEvent(reconnect)
  const isAsking = isOpen && !table
  // `attempt` is a dependency, so a change of it starts a full wait anew. A table that arrives in
  // time clears the timer.
  useEffect(() => {
    if (!isAsking) return
    const timer = setTimeout(() => again(), AGAIN_MS)
    return () => clearTimeout(timer)
  }, [isAsking, attempt])

  // Indexed by seat and told from seat 0, the host's: near, right, across, left, the same order as
  // `place` in the layout.
  const placeNames = [
    t({message: 'Your place', context: 'A seat at a table'}),
    t`On your right`,
    t`Across from you`,
    t`On your left`,
  ]
  // A missing table and phases other than these two are published as waiting.
  const phase = table?.phase === 'playing' || table?.phase === 'over' ? table.phase : 'waiting'
  // Reads the phase, names and callbacks of the latest render, though the effect below depends on
  // just the table and the role.
  const publish = useEffectEvent((at: TableRecord) =>
    onSeats({
      game: 'mariass',
      phase,
      deal,
      places: SEATS.map(seat => {
        const {person} = at.seats[seat]
        const held = at.held?.[seat] ? t`Kept for somebody` : null
        // `||` also catches an empty spoken name, which `??` would let through. With nobody seated
        // the holder is the note for a kept seat, or null for a free one.
        const holder = person ? sayName(person.name ?? '') || t`A player` : held
        return {seat, name: placeNames[seat], holder, yours: seat === 0}
      }),
      give: (seat, did) => hold(seat as Seat, did),
    }),
  )
  useEffect(() => {
    if (isHost && table) publish(table)
  }, [isHost, table])

  // A table can be there before its cards are, so both are needed. The host gets the deal button
  // here, and a viewer a note that depends on the connection and the table.
  if (!table || !view) {
    return (
      <Waiting
        box={box}
        table={table}
        names={isHost ? placeNames : SEATS.map(() => t`Free seat`)}
        note={
          isHost
            ? undefined
            : isOpen
              ? table
                ? t`The host deals the cards soon`
                : t`The game begins soon`
              : t`Looking for the table`
        }
        onDeal={isHost ? deal : undefined}
      />
    )
  }
  // The box lies inside the live's own screen, so it has no margins for the safe area. With a
  // height below 520 it gets the low layout.
  return (
    <TableBoxContext.Provider value={{...box, top: 0, bottom: 0}}>
      <Table
        driver={onlineDriver(online, table, view)}
        names={seatNames(table)}
        myAvatar={own?.avatar}
        onAgain={isHost ? deal : undefined}
      />
    </TableBoxContext.Provider>
  )
}

interface WaitingProps {
  box: Box
  table?: TableRecord | null
  names?: readonly string[]
  note?: string
  onDeal?: () => void
}

/** The four places of the table, before the cards are dealt. */
function Waiting({box, table, names = [], note, onDeal}: WaitingProps) {
  const {t} = useLingui()
  // The wood takes 10 points on each side: a box of 360 by 320 leaves a cloth of 340 by 300. `RIM`
  // stands further down, which works because it is read at render, after the module has loaded.
  const felt = {width: box.width - 2 * RIM, height: box.height - 2 * RIM}
  // Without names no places are drawn and the title stands alone. Otherwise seat 2 is on top, 3
  // and 1 beside the title, and 0 below.
  const place = (seat: Seat) => {
    if (!names.length) return null
    const {person, house} = table?.seats[seat] ?? {}
    return (
      <LivePlace
        name={names[seat]}
        person={person && {name: sayName(person.name ?? '') || t`A player`, avatar: person.avatar}}
        sign={house ? '♠' : '+'}
      />
    )
  }
  return (
    <View style={styles.room}>
      <View style={styles.cloth}>
        <Cloth {...felt} light={{x: felt.width / 2, y: felt.height * 0.46}} />
      </View>
      {place(2)}
      <View style={[styles.middle, !names.length && styles.alone]}>
        {place(3)}
        <Text accessibilityRole="header" style={styles.title}>
          Mariass
        </Text>
        {place(1)}
      </View>
      {place(0)}
      <View style={styles.foot}>
        {onDeal ? (
          <LiveStart
            testID="liveMariassDeal"
            label={t`Deal the cards`}
            hint={t`The house takes the empty seats`}
            isOff={!table}
            onPress={onDeal}
          />
        ) : (
          !!note && (
            <Text accessibilityLiveRegion="polite" style={styles.note}>
              {note}
            </Text>
          )
        )}
      </View>
    </View>
  )
}

/** The wood around the cloth. */
const RIM = 10

/**
 * The cloth is positioned absolutely, so it takes no share of the even spacing. The foot has a
 * least height, which keeps the places from jumping when it is empty.
 */
const styles = StyleSheet.create({
  room: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'space-evenly',
    backgroundColor: T.night,
  },
  cloth: {position: 'absolute', left: RIM, top: RIM},
  middle: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: RIM,
  },
  alone: {justifyContent: 'center'},
  title: {color: T.goldBright, fontSize: FONT.head, lineHeight: 32, fontWeight: '900'},
  foot: {minHeight: 46, justifyContent: 'center'},
  note: {color: T.text, fontSize: FONT.base, fontWeight: '600', textAlign: 'center'},
})
