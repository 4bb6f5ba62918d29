import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useLayoutEffect} from 'react'
import {createBackoff} from '@/base/backoff'
import {getCurrentState, onAppStateChange} from '@/platform/app-state'
import {onNetworkChange} from '@/platform/network'
import {flushOutbox, lendSenders, useHasUnsent} from '@/state/outbox/outbox'
import {showLikes} from '@/state/posts/show-like'
import {useAgent} from '@/state/session'
import {takeOver} from './take-over'
// What can wait in the line: it may hold some of each from an earlier run.
import '@/state/composer/post-job'
import '@/state/library/reading-job'
import '@/state/orders/kept-confirm'
import '@/state/sounds/sound-job'

const LONGEST_PAUSE = 15_000

/** Sends what was done without a network, as soon as there is one, while the app is in front. */
export function useOutbox() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const {did} = agent
  const hasUnsent = useHasUnsent()
  useLayoutEffect(() => {
    if (did) takeOver(did)
  }, [did])
  useEffect(() => {
    if (!did || !hasUnsent) return
    let isOver = false
    let takeBack = () => {}
    const pauses = createBackoff(1000, LONGEST_PAUSE)
    const prepare = async () => {
      const {createSenders} = await import('./senders')
      if (isOver) return
      takeBack = lendSenders(did, createSenders(agent, queryClient))
    }
    let prepared: Promise<void> | undefined
    const send = async () => {
      if (getCurrentState() !== 'active') return
      showLikes(did)
      try {
        prepared ??= prepare()
        await prepared
        await flushOutbox()
      } catch {
        // In the browser its code comes over the network, too.
        prepared = undefined
      }
      if (!isOver) pauses.run(send)
    }
    const sendNow = () => {
      pauses.reset()
      pauses.run(send)
    }
    const appState = onAppStateChange(state => {
      if (state === 'active') sendNow()
    })
    const network = onNetworkChange(({isConnected}) => {
      if (isConnected) sendNow()
    })
    pauses.run(send)
    return () => {
      isOver = true
      pauses.stop()
      takeBack()
      appState.remove()
      network.remove()
    }
  }, [agent, did, hasUnsent, queryClient])
}
