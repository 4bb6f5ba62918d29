import {QueryClientProvider} from '@tanstack/react-query'
import {type PropsWithChildren, useEffect} from 'react'
import {useAgent} from '@/state/session'
import {queryClient, refillQueries} from './client'

/** Stands inside the session's provider, around everything that asks a server. */
export function QueryProvider({children}: PropsWithChildren) {
  const agent = useAgent()
  // By now the views below have taken the new account's agent into their queries.
  useEffect(() => void refillQueries(), [agent])
  return <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
}
