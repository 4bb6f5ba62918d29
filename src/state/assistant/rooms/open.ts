import {createLatest} from '@/base/latest'
import {loadVornConversation} from '@/state/assistant/conversations/history'
import {changeRoom, getAssistantRoom, switchRoom} from './rooms'

const latest = createLatest()

/**
 * Puts a kept conversation into a room. Until it has come, and when it does not, the room stays as it is, and
 * takes no question meanwhile.
 * False when the room has meanwhile gone on to something else.
 */
export async function openKeptChat(room: string, conversation: string): Promise<boolean> {
  const isLast = latest.start()
  const {number} = getAssistantRoom(room)
  const isWanted = () => isLast() && getAssistantRoom(room).number === number
  changeRoom(room, number, () => ({isLoading: true}))
  try {
    const messages = await loadVornConversation(conversation)
    if (!isWanted()) return false
    switchRoom(room, {messages, conversation})
    return true
  } catch (error) {
    if (!isWanted()) return false
    changeRoom(room, number, () => ({isLoading: false}))
    throw error
  }
}
