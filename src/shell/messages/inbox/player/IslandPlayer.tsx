import {useEffect} from 'react'
import {makeMutable, withTiming} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {usePageHeadSpace} from '@/components/hub/PageHead'
import {NO_GROW} from '@/components/island/context'
import {useIslandFull} from '@/components/island/grow'
import {PlayerRow} from '@/components/player/PlayerRow'
import {PlayerStage} from '@/components/player/PlayerStage'
import {closeSpineInbox} from '@/state/messages/inbox-island/inbox'
import {inboxIsland, useInboxStage} from '@/state/messages/inbox-island/view-state'
import {useAudioPlayer} from '@/state/player/AudioPlayerProvider'
import {openPlayerFull} from '@/state/player/stage'
import {useBackButton} from '@/state/shell/layers'

/** How far the cover has flown from its row to the stage. */
const enter = makeMutable(0)
const rowY = makeMutable(0)
const FLIGHT = {duration: 320}

const showHub = () => inboxIsland.setStage('hub')

function open() {
  enter.set(withTiming(1, FLIGHT))
  inboxIsland.setStage('player')
}

function leave() {
  enter.set(
    withTiming(0, FLIGHT, finished => {
      if (finished) scheduleOnRN(showHub)
    }),
  )
}

/** What one listens to, above what is worth a look. */
export function IslandPlayerRow() {
  const track = useAudioPlayer(player => player.track)
  const isAway = useInboxStage() === 'player'
  // It is the first below the page's head.
  const top = usePageHeadSpace()
  useEffect(() => rowY.set(top), [top])
  useEffect(() => {
    if (!isAway) enter.set(0)
  }, [isAway])
  return track && <PlayerRow track={track} onOpen={open} away={enter} />
}

/** Over the island's pages, for as long as there is something to hear. */
export function IslandPlayerStage() {
  const track = useAudioPlayer(player => player.track)
  const isOpen = useInboxStage() === 'player'
  const full = useIslandFull()
  useBackButton(leave, isOpen && track !== null)
  useEffect(() => {
    if (isOpen && !track) showHub()
  }, [isOpen, track])
  // Whoever opens the island again comes for its pages.
  useEffect(() => showHub, [])
  if (!isOpen || !track) return null
  return (
    <PlayerStage
      track={track}
      full={full}
      enter={enter}
      rowY={rowY}
      hubScroll={NO_GROW}
      onBack={leave}
      onWords={() => {
        closeSpineInbox()
        openPlayerFull()
      }}
    />
  )
}
