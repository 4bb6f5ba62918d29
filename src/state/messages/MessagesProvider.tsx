import type {PropsWithChildren} from 'react'
import {ListConvosProvider} from '@/state/messages/queries/list-provider'
import {CurrentConvoIdProvider} from './current-convo'
import {MessagesEventBusProvider} from './events/provider'
import {MessageDraftsProvider} from './MessageDrafts'

/** What conversations and their lists share. The lists read the bus and the conversation on screen. */
export const MessagesProvider = ({children}: PropsWithChildren) => (
  <CurrentConvoIdProvider>
    <MessageDraftsProvider>
      <MessagesEventBusProvider>
        <ListConvosProvider>{children}</ListConvosProvider>
      </MessagesEventBusProvider>
    </MessageDraftsProvider>
  </CurrentConvoIdProvider>
)
