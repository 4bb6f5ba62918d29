import {useEffect, useLayoutEffect, useState} from 'react'
import {useStore} from '@/base/store'
import {useSpineInboxOpen} from '@/state/messages/inbox-island/inbox'
import {useIsScreenInFront} from '@/state/shell/navigation/in-front'
import {GameVoice, type VoiceInput} from './game-voice'
import {keepPeerPref} from './peers'

const setPeerVolume = (did: string, volume: number) => keepPeerPref(did, {volume})
const mutePeer = (did: string, muted: boolean) => keepPeerPref(did, {muted})

/** The voices of the table that this screen shows. */
export function useGameVoice(input: VoiceInput) {
  const [voice] = useState(() => new GameVoice())
  const {me} = input
  const isScreenInFront = useIsScreenInFront()
  // The table's own sheets lie over it while people talk. The island shows other pages, and a push opens it here, too.
  const isInFront = !useSpineInboxOpen() && isScreenInFront
  // It ends before the table's own line does, which carries the goodbyes.
  useLayoutEffect(() => (me ? voice.open(me) : undefined), [voice, me])
  useEffect(() => voice.update(input, isInFront))
  const {take, setPeers, stop, toggleMic, toggleDeafened} = voice
  return {
    ...useStore(voice.store),
    take,
    setPeers,
    stop,
    toggleMic,
    toggleDeafened,
    setPeerVolume,
    mutePeer,
  }
}
