import {useStudioChatCallback} from '@/state/shell/drawer/mode'
import {navigate, navigationRef} from '@/state/shell/navigation/ref'

export interface AssistantRequest {
  /** What stands in the assistant's composer. */
  prefill?: string
  context?: Record<string, unknown>
}

let returnToOrigin = false

/** Whether leaving the assistant leads back to the screen that asked it. */
export const setVornReturnToOrigin = (returns: boolean) => {
  returnToOrigin = returns
}
export const getAssistantReturnToOrigin = () => returnToOrigin

let requests = 0
const nextRequest = () => ++requests

/** Opens the studio's assistant with a prepared question: in place inside the studio, else there. */
export function useOpenVorn() {
  const openChat = useStudioChatCallback()
  return ({prefill, context}: AssistantRequest = {}) => {
    const inStudio = navigationRef.getCurrentRoute()?.name === 'StudioWorkspace'
    if (inStudio && openChat.current) return openChat.current(prefill, context)
    setVornReturnToOrigin(true)
    navigate('StudioWorkspace', {
      openVorn: true,
      vornPrefill: prefill,
      vornContext: context,
      vornNonce: nextRequest(),
    })
  }
}
