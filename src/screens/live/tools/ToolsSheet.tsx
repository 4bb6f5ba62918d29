import {useLingui} from '@lingui/react/macro'
import {useWindowDimensions} from 'react-native'
import {MirvakSheet, useSheetPages} from '@/components/MirvakSheet'
import {InvitePage} from '@/components/people/InvitePage'
import {gameName} from '@/lib/games/hub'
import type {LiveGame} from '@/lib/live/api/streaming/streams'
import type {useRoomSound} from '@/state/live/room-sound'
import type {LiveSession} from '@/state/live/session/useLiveSession'
import {BattlePage} from './BattlePage'
import {GoalPage} from './GoalPage'
import {HandsPage} from './HandsPage'
import {PollPage} from './PollPage'
import type {ToolPage} from './pages'
import {SoundsPage} from './SoundsPage'
import {ToolsPage} from './ToolsPage'
import {WordsPage} from './WordsPage'

export type RoomSoundControls = ReturnType<typeof useRoomSound>

interface Props {
  open: boolean
  session: LiveSession
  hostDid: string | undefined
  title: string
  chatOpen: boolean
  onChatOpen: (isOpen: boolean) => void
  onShare: () => void
  /** Absent while no duo can be started. */
  onDuo?: () => void
  game?: LiveGame
  /** Absent while no game can be started. */
  onPlayGame?: (game: LiveGame) => void
  onEndGame: () => void
  onEnd: () => void
  onClose: () => void
  sound: RoomSoundControls
}

/** By then the sheet has left the screen, and something else can open. */
const GONE_MS = 320
const PAGE_SHARE = 0.86

/** What the host does with the room: a page of tools, and a page for each. */
export function ToolsSheet({open, session, ...rest}: Props) {
  const {t} = useLingui()
  const {height} = useWindowDimensions()
  const {streamId} = session
  const isOpen = open && !!streamId
  const [page, setPage] = useSheetPages<ToolPage>(isOpen, 'tools')
  const isFirst = page === 'tools'
  return (
    <MirvakSheet
      open={isOpen}
      onClose={rest.onClose}
      onBack={isFirst ? undefined : () => setPage('tools')}
      rest={isFirst ? undefined : Math.round(height * PAGE_SHARE)}
      label={t`Tools of your live`}
      testID="liveToolsSheet"
      resetKey={page}
    >
      {streamId && (
        <Page {...rest} session={session} streamId={streamId} page={page} onPage={setPage} />
      )}
    </MirvakSheet>
  )
}

interface PageProps extends Omit<Props, 'open'> {
  streamId: string
  page: ToolPage
  onPage: (page: ToolPage) => void
}

function Page({streamId, page, onPage, ...props}: PageProps) {
  const {chatOpen, onChatOpen, onShare, onDuo, game, onPlayGame, onEndGame, onEnd, onClose, sound} =
    props
  const afterwards = (act: () => void) => {
    onClose()
    setTimeout(act, GONE_MS)
  }
  switch (page) {
    case 'tools':
      return (
        <ToolsPage
          streamId={streamId}
          chatOpen={chatOpen}
          onChatOpen={onChatOpen}
          onPage={onPage}
          onEnd={onEnd}
          onShare={() => afterwards(onShare)}
        />
      )
    case 'hands':
      return <HandsPage streamId={streamId} />
    case 'invite':
      return <InviteLive {...props} streamId={streamId} />
    case 'battle':
      return (
        <BattlePage
          game={game}
          duoGoing={!onDuo && !onPlayGame && !game}
          onDuo={
            onDuo &&
            (() => {
              onClose()
              onDuo()
            })
          }
          onEndGame={() => afterwards(onEndGame)}
          onPlay={onPlayGame && (wanted => afterwards(() => onPlayGame(wanted)))}
        />
      )
    case 'poll':
      return <PollPage streamId={streamId} onClose={onClose} />
    case 'goal':
      return <GoalPage streamId={streamId} onClose={onClose} />
    case 'words':
      return <WordsPage streamId={streamId} />
    case 'sounds':
      return <SoundsPage sound={sound} onClose={onClose} />
  }
}

type InviteProps = Pick<Props, 'session' | 'hostDid' | 'title' | 'game'> & {streamId: string}

function InviteLive({session: {roomId}, streamId, hostDid, title, game}: InviteProps) {
  const {t} = useLingui()
  const name = gameName(game)
  const played = name && t(name)
  const words = played
    ? t`Come and watch: we’re playing ${played}`
    : title
      ? t`I am live: “${title}”. Come and watch!`
      : t`I am live. Come and watch!`
  const invite = {to: 'live', streamId, roomId, hostDid, title, game} as const
  return <InvitePage title={t`Invite people`} invite={invite} words={words} />
}
