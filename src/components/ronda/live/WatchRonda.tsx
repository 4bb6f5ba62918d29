/*
 * Follows the host's match from the messages of the live. A `RondaWatcher` takes in what the host
 * sends, and its store drives the table, or the waiting cloth while there is nothing to show. The
 * same table serves those who only look on and the one who sits across from the host. An offered
 * place appears as a button over either of them.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useStore} from '@/base/store'
import {LiveStart} from '@/components/games/card-table/live/LiveStart'
import {useAnnounced} from '@/components/kit/announced'
import {notePlay} from '@/state/games/stats'
import {useOwnPlace} from '@/state/live/own-place'
import {useHand} from '@/state/live/useHand'
import {RondaWatcher, viewOf} from '@/state/ronda/live/watch'
import {useSession} from '@/state/session'
import {Table} from '../Table'
import type {RondaLine} from './LiveRonda'
import {Waiting} from './Waiting'

const NOTHING = {seq: 0, list: []}

/** The match of a live for those who watch it, and for the one of them who plays. */
export function WatchRonda({line}: {line: RondaLine}) {
  const me = useSession().currentAccount?.did
  const {hostDid, onGame, sendGameTo} = line
  // Always uses the current line without being a dependency, so a new `sendGameTo` doesn't rebuild
  // the watcher. Without a known host nothing is sent.
  const tell = useEffectEvent((message: object) => {
    if (hostDid) sendGameTo(hostDid, message)
  })
  const [watcher, setWatcher] = useState<RondaWatcher>()
  // Another line, host or account means a new watcher, which starts without what the old one had
  // heard.
  useEffect(() => {
    const mine = new RondaWatcher(me, message => tell(message))
    setWatcher(mine)
    const stop = onGame(({payload, fromDid}) => {
      // Only the host's word counts: messages from others in the live are ignored.
      if (fromDid === hostDid) mine.hear(payload)
    })
    return () => {
      stop()
      mine.stop()
    }
  }, [onGame, hostDid, me])
  // The watcher is made in an effect, so the first render has none yet.
  return watcher ? (
    <Watched watcher={watcher} me={me} streamId={line.streamId} />
  ) : (
    <BeforeMatch streamId={line.streamId} />
  )
}

function BeforeMatch({streamId = ''}: {streamId?: string}) {
  const {t} = useLingui()
  const {isOn} = useOwnPlace(streamId)
  const {isRaised, isAllowed} = useHand(streamId)
  // The hint to raise a hand is left out for those who already have, who are on stage, or who may
  // not.
  const canAsk = isAllowed && !isRaised && !isOn
  return (
    <Waiting
      note={canAsk ? t`The game begins soon. Raise your hand to play.` : t`The game begins soon`}
    />
  )
}

interface WatchedProps {
  watcher: RondaWatcher
  me: string | undefined
  streamId: string | undefined
}

function Watched({watcher, me, streamId}: WatchedProps) {
  const {t} = useLingui()
  const watched = useStore(watcher.store)
  const {table, offer, clockUntil} = watched
  const view = viewOf(watched, me)
  useAnnounced(!!offer && t`Take the seat`)
  // The match and the step at which this phone first saw it. It is set while rendering, so React
  // renders again before it shows the table, and the condition keeps that from repeating.
  const [first, setFirst] = useState<{key: string; seq: number}>()
  // Whoever comes in the middle sees no step that is over.
  if (table && first?.key !== table.key) setFirst({key: table.key, seq: table.seq})
  // The key of the last match in which this person held seat 1 before it was over.
  const [played, setPlayed] = useState<string>()
  const isOver = view?.phase === 'matchOver'
  // Who takes the place after the match has played nothing yet.
  if (table && view?.me === 1 && !isOver && played !== table.key) setPlayed(table.key)
  const finished = view?.me === 1 && isOver && played === table?.key ? played : undefined
  // `finished` is the match's key, so each match is noted once, however many updates follow its
  // end.
  useEffect(() => {
    if (finished) notePlay('ronda')
  }, [finished])
  // Coming in at step 12, one gets the table as it stands with no events, and from step 13 on the
  // events are passed along. Step 0 is the beginning, so its events are shown.
  const isLate = !!table && first?.key === table.key && table.seq === first.seq && table.seq > 0
  return (
    <>
      {table && view ? (
        <Table
          key={table.key}
          driver={{
            view,
            events: isLate ? {...NOTHING, seq: table.seq} : {seq: table.seq, list: table.events},
            thinking: table.thinking,
            clockUntil,
            play: watcher.play,
          }}
          watching={view.me === 0}
          names={table.names}
          faces={table.avatars}
          myAvatar={table.avatars[view.me]}
        />
      ) : (
        <BeforeMatch streamId={streamId} />
      )}
      {!!offer && (
        <View style={styles.offer}>
          <LiveStart
            testID="rondaTakeSeat"
            label={t`Take the seat`}
            hint={t`You play on for this side`}
            onPress={watcher.sit}
          />
        </View>
      )}
    </>
  )
}

const styles = StyleSheet.create({
  offer: {position: 'absolute', bottom: 20, alignSelf: 'center', zIndex: 95},
})
