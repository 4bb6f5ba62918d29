import {mayLeaveStage} from '@/state/live/may-leave-stage'
import {DuoSheet} from './battle/DuoSheet'
import {SeatsSheet} from './seats/SeatsSheet'
import {GiftsSheet} from './sheets/GiftsSheet'
import {PersonSheet} from './sheets/PersonSheet'
import {ToolsSheet} from './tools/ToolsSheet'
import type {Room} from './useRoom'

/** Whatever opens over the room. It goes with the live. */
export function Sheets({room}: {room: Room}) {
  const {session, isHost, isLive, isOver, person, setPerson, sheet, closeSheet, share} = room
  const {streamId, hostDid, onMic} = session
  const leaving = async (open: () => void) => {
    if (!onMic || (await mayLeaveStage())) open()
  }
  return (
    <>
      <PersonSheet
        streamId={streamId}
        isHost={isHost}
        hostDid={hostDid}
        open={!!person && !isOver}
        did={person}
        onShare={share}
        leaving={leaving}
        onClose={() => setPerson(undefined)}
      />
      <GiftsSheet
        streamId={streamId}
        hostDid={hostDid}
        open={sheet === 'gifts' && isLive}
        leaving={leaving}
        onClose={() => closeSheet('gifts')}
      />
      {isHost && <HostSheets room={room} />}
    </>
  )
}

function HostSheets({room}: {room: Room}) {
  const {session, isLive, sheet, setSheet, closeSheet, duo, game, sound, seats, exit} = room
  const {streamId, hostDid, title = ''} = session
  const closeTools = () => closeSheet('tools')
  const isTaken = duo.phase !== 'none' || !!game
  return (
    <>
      <ToolsSheet
        session={session}
        hostDid={hostDid}
        title={title}
        game={game}
        sound={sound}
        open={sheet === 'tools' && isLive}
        onClose={closeTools}
        chatOpen={room.isChatOpen}
        onChatOpen={room.changeChat}
        onShare={room.share}
        onDuo={isTaken ? undefined : () => setSheet('duo')}
        onPlayGame={isTaken ? undefined : wanted => void room.play(wanted)}
        onEndGame={() => void room.endGame()}
        onEnd={() => {
          closeTools()
          void exit()
        }}
      />
      <DuoSheet
        streamId={streamId}
        battle={duo}
        open={sheet === 'duo' && isLive}
        onClose={() => closeSheet('duo')}
      />
      <SeatsSheet
        session={session}
        hostDid={hostDid}
        seats={seats}
        open={sheet === 'seats' && isLive}
        onClose={() => closeSheet('seats')}
      />
    </>
  )
}
