import type {PropsWithChildren} from 'react'
import {ListConvosProvider} from '@/state/messages/queries/list-provider'
import {MessagesEventBusProvider} from './events/provider'

/** What conversations and their lists share where a bus is offered: the lists read it. */
export const MessagesProvider = ({children}: PropsWithChildren) => (
  <MessagesEventBusProvider>
    <ListConvosProvider>{children}</ListConvosProvider>
  </MessagesEventBusProvider>
)
