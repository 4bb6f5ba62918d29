import {useEffect, useLayoutEffect, useState} from 'react'
import {useStore} from '@/base/store'
import {GameVoice, type VoiceInput} from './game-voice'
import {keepPeerPref} from './peers'

const setPeerVolume = (did: string, volume: number) => keepPeerPref(did, {volume})
const mutePeer = (did: string, muted: boolean) => keepPeerPref(did, {muted})

/** The voices of the table that this screen shows. */
export function useGameVoice(input: VoiceInput) {
  const [voice] = useState(() => new GameVoice())
  const {me} = input
  // It ends before the table's own line does, which carries the goodbyes.
  useLayoutEffect(() => (me ? voice.open(me) : undefined), [voice, me])
  useEffect(() => voice.update(input))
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
