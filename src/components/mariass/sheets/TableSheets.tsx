/*
 * Mounts the sheets of a table and lets one value of the chair, sheet, decide which of them is
 * open, so two are not open together. Opening and closing both go through tell as 'open' events,
 * with null for closed, and the menu leads on to scores and voices in that way. What the sheets
 * show comes from the driver.
 */
import type {Seat, Team} from '@/lib/mariass/seats'
import type {TableDriver} from '../driver'
import type {MariassChair} from '../useChair'
import {VoiceSheet} from '../VoiceSheet/VoiceSheet'
import {EmjiSheet} from './EmjiSheet'
import {ScoresSheet} from './ScoresSheet'
import {TableMenu} from './TableMenu'

interface Props {
  driver: TableDriver
  chair: MariassChair
  us: Team
  sides: {us: string; them: string} | undefined
  nameOf: (seat: Seat) => string
  onInvite?: () => void
}

/** All that opens over a table. */
export function TableSheets({driver, chair: {sheet, tell}, us, sides, nameOf, onInvite}: Props) {
  // Without room.voice both the menu's row and the voice sheet are left out. Someone who watches
  // is passed on without an identity, even if a person sits at the seat in me.
  const {me, watching, view, room} = driver
  const close = () => tell({type: 'open', sheet: null})
  return (
    <>
      <TableMenu
        open={sheet === 'menu'}
        rules={view.rules}
        onScores={() => tell({type: 'open', sheet: 'scores'})}
        onInvite={onInvite}
        onVoices={room?.voice && (() => tell({type: 'open', sheet: 'voices'}))}
        onClose={close}
      />
      {room?.voice && (
        <VoiceSheet
          open={sheet === 'voices'}
          voice={room.voice}
          me={watching ? undefined : room.people.find(person => person.seat === me)?.did}
          people={room.people}
          nameOf={nameOf}
          onClose={close}
        />
      )}
      <ScoresSheet
        open={sheet === 'scores'}
        view={view}
        us={us}
        sides={sides}
        name={nameOf}
        onClose={close}
      />
      <EmjiSheet
        open={sheet === 'emji'}
        view={view}
        name={nameOf}
        onAct={action => {
          // A falsy return means that the action was not taken. The chair is then told a kind
          // instead of finished words, and useChair turns that kind into text.
          if (!driver.act(action)) tell({type: 'say', said: {kind: 'emji_late'}})
        }}
        onClose={close}
      />
    </>
  )
}
