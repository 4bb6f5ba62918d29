import {useState} from 'react'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useThreadReply} from '@/state/posts/handoffs/thread-reply'
import {closeField, useSpineSearch} from '@/state/search/search'
import {useBackButton} from '@/state/shell/layers'
import {useSpineSearchContext} from '@/state/shell/spine/context'
import {useShellDoor} from '@/state/shell/spine/shell-door'
import {doorOf, stageBack, useStage} from '@/state/shell/spine/stage'
import {faceOf} from './face'
import {pressBar} from './press'

/** Which side of the bar is open, and what the circle beside open words does. */
export function useBarFace() {
  const open = useSpineSearch(search => search.open)
  const inline = useSpineSearch(search => search.inline)
  const stage = useStage(now => now)
  const lent = useSpineSearchContext()
  const reply = useThreadReply()
  const [turnedAt, setTurnedAt] = useState<unknown>()
  if (!reply && turnedAt !== undefined) setTurnedAt(undefined)

  // Whatever lends the shell a door keeps the bar's field, too.
  const own = useShellDoor()
  const face = own ? 'field' : faceOf({search: {open, inline}, stage, lent, reply, turnedAt})
  const door = own?.face ?? doorOf(stage)
  const toWords = () => (turnedAt === undefined ? pressBar() : setTurnedAt(undefined))
  // Who has asked something over a thread finds its reply again.
  if (face === 'field' && turnedAt !== undefined) setTurnedAt(undefined)
  const press = () => {
    if (face === 'reply') return setTurnedAt(() => reply?.owner)
    dismissKeyboard()
    if (own) own.onPress()
    else if (face === 'room') lent?.onClose()
    else if (door === 'lines') closeField()
    else stageBack()
  }

  // The back button closes the field before it leaves the screen.
  useBackButton(press, face === 'field' && door === 'lines')

  return {face, door: face === 'reply' || face === 'room' ? 'lines' : door, press, toWords} as const
}
