/*
 * Draws a table on which no match has begun yet, from the value of the table hook, and draws
 * nothing while that value holds no table. Seats, spectators and invites are read from it, and
 * changes go back through its `layout`, `side` and `deal`. Opening a person, inviting, sharing and
 * taking back are left to the parent's callbacks. The owner of a table that is not quick gets seat
 * steppers, editable settings and the start button; everybody else reads what they are waiting
 * for.
 */
import {useLingui} from '@lingui/react/macro'
import type {RefObject} from 'react'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Plain} from '@/components/voz/kit/parts'
import {Stepper} from '@/components/voz/kit/Stepper'
import {backendNow} from '@/lib/api/mirvak/clock'
import {isolated} from '@/lib/strings/text'
import type {BurstEntry} from '@/lib/voz/bursts/live'
import {SIG_SIDE_MAX} from '@/lib/voz/engine/errors'
import type {Team} from '@/lib/voz/engine/types'
import {tableInvites} from '@/lib/voz/table/invites'
import {tableKinds} from '@/lib/voz/table/kinds'
import {ownerNameOf} from '@/lib/voz/table/names'
import type {SigPerson} from '@/lib/voz/table/record'
import {sayName} from '@/lib/voz/table/say-name'
import {PIECE_WORDS} from '@/lib/voz/words/pieces'
import {useSigInviteesOnSig} from '@/state/voz/online/on-sig'
import type {VozTableHook} from '@/state/voz/online/useSigTable'
import type {MicState} from '../faces/FaceMark'
import {Watchers} from '../faces/Watchers'
import {OlderRulesRow} from '../OlderRulesRow'
import {TableNameTitle} from '../title/TableNameTitle'
import {CodePill} from './CodePill'
import {EmptySeat, InvitedRow, SeatRow} from './rows'
import {TableSettings} from './Settings'
import {Small} from './Small'
import {Side, Sides, WaitingCard, WaitingWords} from './WaitingCard'

interface Props {
  t: VozTableHook
  me: string | null
  micOf: (did: string) => MicState | undefined
  bursts: readonly BurstEntry[]
  /** Whose invite is being taken back. */
  takingBack: ReadonlySet<string>
  /**
   * Shared with the title and run just before the deal. Null means that there is nothing to run.
   */
  flush: RefObject<(() => void) | null>
  onPerson: (person: SigPerson) => void
  onInvite: () => void
  onShare: () => void
  onTakeBack: (id: string) => void
}

/** Before a match: who sits where, who was asked, and what is to be played. */
export function TableWaiting(props: Props) {
  // The hook value is renamed, since `t` is the translating function in this component.
  const {t: line, me, micOf, bursts, takingBack, flush} = props
  const {onPerson, onInvite, onShare, onTakeBack} = props
  const {t, i18n} = useLingui()
  const {row, inLine} = useReading()
  // Stands above the early return because hooks must run in the same order on each render, with or
  // without a table.
  const onSig = useSigInviteesOnSig(me ?? undefined, line.invites)
  const {table, invites, layout, side, deal} = line
  if (!table) return null

  // At a quick table even its owner gets no steppers, no start button and no `onChange` for the
  // settings.
  const isOwner = table.owner === me && !table.quick
  const kinds = tableKinds(table.pieces ?? 'twigs')
  // The dids of all who sit or watch. A free seat has no person and adds nothing to the set.
  const here = new Set([
    ...table.seats.flatMap(({person}) => person?.did ?? []),
    ...table.spectators.map(({did}) => did),
  ])
  // Two filters apply here: an invite that is being withdrawn disappears by its id as soon as the
  // parent lists it, and one whose guest is at the table disappears by did.
  const invited = tableInvites(table.code, invites, [], backendNow()).filter(
    // Whoever came has a row of their own.
    ({id, to}) => !takingBack.has(id) && !here.has(to.did),
  )
  // The plain name is kept for the emptiness test in the foot, and the isolated one goes into the
  // sentence.
  const ownerName = sayName(ownerNameOf(table) ?? '')
  const owner = isolated(ownerName)
  const burstOf = (did: string) => bursts.find(({heard}) => heard.from === did)

  // Handed to `Sides`, which calls it for team 0 and then team 1. The stepper can't go below the
  // people already seated, nor below 1: two people on a side make the minimum 2. A change sends
  // both sizes, so with [2, 3] and team 0 set to 4, `layout` gets [4, 3].
  const sideOf = (team: Team) => {
    const seats = table.seats.filter(seat => seat.team === team)
    // Counted within this side, and -1 when it is full. With somebody on the first of three seats
    // it is 1, so the second seat offers "Sit here" and the third just reads as free.
    const free = seats.findIndex(({person}) => !person)
    // Whoever sits on this side gets no offer here, but can still be offered a seat on the other
    // side.
    const isHere = seats.some(({person}) => person?.did === me)
    const name = i18n._(PIECE_WORDS[team === 0 ? kinds.pieces : kinds.theirs])
    return (
      <Side
        key={team}
        testID={`sigSide-${team}`}
        name={name}
        control={
          isOwner && (
            <Stepper
              testID={`sigSideSize-${team}`}
              label={t`Seats: ${name}`}
              value={table.sides[team]}
              min={Math.max(1, seats.filter(({person}) => person).length)}
              max={SIG_SIDE_MAX}
              onChange={size =>
                layout({sides: team === 0 ? [size, table.sides[1]] : [table.sides[0], size]})
              }
            />
          )
        }
      >
        {seats.map(({person}, index) =>
          person ? (
            <SeatRow
              key={person.did}
              person={person}
              isMe={person.did === me}
              mic={micOf(person.did)}
              burst={burstOf(person.did)}
              onPress={() => onPerson(person)}
            />
          ) : (
            <EmptySeat
              key={index}
              onSit={index === free && !isHere ? () => side(team) : undefined}
            />
          ),
        )}
      </Side>
    )
  }

  const foot = isOwner ? (
    <Plain
      strong
      testID="sigStartMatch"
      label={t`Start`}
      hint={t`The house takes the free seats`}
      onPress={() => {
        // Has to come before `deal`, so that whatever the title left in the ref is carried out
        // while the table still waits.
        flush.current?.()
        deal()
      }}
    />
  ) : (
    <WaitingWords>
      {table.quick
        ? t`Looking for other players. If nobody comes, the house sits down`
        : ownerName
          ? inLine(t`${owner} starts the game`)
          : t`The host starts the game`}
    </WaitingWords>
  )
  // `isNew` asks for a plain false from `onSig`. Any other answer, undefined included, leaves the
  // invited person's row in its usual form.
  return (
    <WaitingCard
      testID="sigWaiting"
      foot={foot}
      title={<TableNameTitle t={line} me={me} flush={flush} />}
      tools={
        table.private && (
          <>
            <CodePill code={table.code} />
            <Small wide testID="sigInvite" label={t`Invite`} onPress={onInvite} />
          </>
        )
      }
    >
      <TableSettings table={table} onChange={isOwner ? layout : undefined} />
      <OlderRulesRow t={line} />
      <Sides>{sideOf}</Sides>
      {invited.map(invite => (
        <InvitedRow
          key={invite.id}
          invite={invite}
          me={me}
          isNew={onSig(invite.to.did) === false}
          onPerson={() => onPerson(invite.to)}
          onShare={onShare}
          onTakeBack={() => onTakeBack(invite.id)}
        />
      ))}
      <View style={row}>
        <Watchers people={table.spectators} onPerson={onPerson} />
      </View>
    </WaitingCard>
  )
}
