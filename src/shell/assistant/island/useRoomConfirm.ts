import {useLingui} from '@lingui/react/macro'
import {useRef} from 'react'
import type {ConfirmCard} from '@/components/assistant/cards/seller/VornCard'
import * as Toast from '@/components/Toast'
import type {CardConfirmRequest} from '@/lib/assistant/cards/card'
import {textOf} from '@/lib/errors/texts'
import {confirmCard} from '@/state/assistant/execute'
import {
  changeRoom,
  getAssistantRoom,
  newMessageId,
  type RoomMessage,
} from '@/state/assistant/rooms/rooms'
import {useHaptics} from '@/state/preferences/useHaptics'

/**
 * Does what a card of a room proposes, one at a time. What became of it is a line of the room; when that
 * shows another conversation by then, people are told all the same.
 */
export function useRoomConfirm(name: string): ConfirmCard {
  const {t} = useLingui()
  const haptic = useHaptics()
  const isBusy = useRef(false)

  const act = (request: CardConfirmRequest, requestKey: string) =>
    confirmCard(request, {requestKey}).then(
      ({message}) => ({isDone: true, said: message || t`It is all set.`}),
      error => ({isDone: false, said: textOf(error, t`That did not work. Please try again.`)}),
    )
  return async (request, {requestKey}) => {
    if (!request || isBusy.current) return false
    isBusy.current = true
    haptic('Light')
    const id = newMessageId('confirm')
    const {number} = getAssistantRoom(name)
    const waiting: RoomMessage = {id, role: 'vorn', text: '', pendingKind: 'general'}
    changeRoom(name, number, ({messages}) => ({messages: [...messages, waiting]}))
    const {isDone, said} = await act(request, requestKey)
    isBusy.current = false
    const done = {type: 'action-success', title: t`Done`, message: said, icon: '✓'}
    const line: RoomMessage = isDone
      ? {id, role: 'vorn', text: '', cards: [done]}
      : {id, role: 'vorn', text: said, failed: 'later'}
    const isThere = getAssistantRoom(name).messages.some(one => one.id === id)
    if (isThere) {
      changeRoom(name, number, ({messages}) => ({
        messages: messages.map(one => (one.id === id ? line : one)),
      }))
    } else Toast.show(said, {type: isDone ? 'success' : 'error'})
    return isDone
  }
}
