import {openChatInHome, startChatInHome} from '@/state/assistant/ask/home-chat'
import type {ProjectAbout} from '@/state/assistant/ask/intent'
import {closeSpineInbox} from '@/state/messages/inbox-island/inbox'
import {useHaptics} from '@/state/preferences/useHaptics'
import {closePlusSheet} from '@/state/shell/plus-sheet/plus-store'

/** Gives the ways from the sheet to conversations with the assistant. Nothing stays over them. */
export function useOpenAssistantChat() {
  const haptic = useHaptics()
  const leave = () => {
    haptic('Light')
    closePlusSheet()
    closeSpineInbox()
  }
  return {
    open(id: string, title: string, about?: ProjectAbout) {
      leave()
      openChatInHome(id, title, about)
    },
    start(about: ProjectAbout) {
      leave()
      startChatInHome(about)
    },
  }
}
