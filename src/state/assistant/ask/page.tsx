import {createContext, type ReactNode, useContext, useState} from 'react'
import {createFlag} from '@/state/shell/page-flags/flag'

const active = createFlag('VornPageActive')
export const useIsVornActive = active.useValue
export const useSetIsVornActive = active.useSet

const PendingContext = createContext<unknown>(null)
const SetPendingContext = createContext<(conversation: unknown) => void>(() => {})
PendingContext.displayName = 'VornPendingConversationStateContext'
SetPendingContext.displayName = 'VornPendingConversationSetContext'

/** Whether the assistant's page is open, and which conversation waits to open in it. */
export function VornPageActiveProvider({children}: {children?: ReactNode}) {
  const [pending, setPending] = useState<unknown>(null)
  // A conversation may be a function to React, which would call it.
  const [set] = useState(() => (conversation: unknown) => setPending(() => conversation))
  return (
    <active.Provider>
      <SetPendingContext value={set}>
        <PendingContext value={pending}>{children}</PendingContext>
      </SetPendingContext>
    </active.Provider>
  )
}

export const useVornPendingConversation = () => useContext(PendingContext)
export const useSetVornPendingConversation = () => useContext(SetPendingContext)
