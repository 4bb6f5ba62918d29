import {createContext, type PropsWithChildren, useContext} from 'react'

const MessageContext = createContext(false)
MessageContext.displayName = 'MessageContext'

/** Around what a chat message embeds. */
export const MessageContextProvider = ({children}: PropsWithChildren) => (
  <MessageContext value={true}>{children}</MessageContext>
)

export const useIsWithinMessage = () => useContext(MessageContext)
