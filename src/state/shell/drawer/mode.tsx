import {createContext, type ReactNode, type RefObject, useContext, useState} from 'react'

/** What the drawer shows: the studio's menu, or the conversations with the assistant. */
export type DrawerMode = 'studio-menu' | 'chat-history'

type Callback<Args extends unknown[]> = RefObject<((...args: Args) => void) | null>

/** Registered by the studio, called by the drawer. Registering draws nothing again. */
interface StudioCallbacks {
  section: Callback<[section: string]>
  search: Callback<[query: string]>
  chat: Callback<[prefill?: string, context?: Record<string, unknown>]>
}

const createCallbacks = (): StudioCallbacks => ({
  section: {current: null},
  search: {current: null},
  chat: {current: null},
})

const ModeContext = createContext<DrawerMode>('studio-menu')
const SetModeContext = createContext<(mode: DrawerMode) => void>(() => {})
const CallbacksContext = createContext(createCallbacks())
ModeContext.displayName = 'DrawerModeContext'
SetModeContext.displayName = 'DrawerModeSetContext'
CallbacksContext.displayName = 'StudioCallbacksContext'

export function DrawerModeProvider({children}: {children?: ReactNode}) {
  const [mode, setMode] = useState<DrawerMode>('studio-menu')
  const [callbacks] = useState(createCallbacks)
  return (
    <CallbacksContext value={callbacks}>
      <SetModeContext value={setMode}>
        <ModeContext value={mode}>{children}</ModeContext>
      </SetModeContext>
    </CallbacksContext>
  )
}

export const useDrawerMode = () => useContext(ModeContext)
export const useSetDrawerMode = () => useContext(SetModeContext)
export const useStudioSectionCallback = () => useContext(CallbacksContext).section
export const useStudioSearchCallback = () => useContext(CallbacksContext).search
export const useStudioChatCallback = () => useContext(CallbacksContext).chat
