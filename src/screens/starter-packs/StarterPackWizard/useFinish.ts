import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {Image} from 'expo-image'
import {useState} from 'react'
import {AtUri} from '@/atproto/ids/at-uri'
import type {ListItemView, StarterPackView} from '@/atproto/lexicon/graph'
import {PLACED, useOnce} from '@/base/useOnce'
import * as Toast from '@/components/Toast'
import {getStarterPackOgCard} from '@/lib/links/starter-pack'
import {isInvalidHandle} from '@/lib/strings/handles'
import {logger} from '@/logger'
import {useAnalytics} from '@/state/analytics/analytics'
import {precacheResolvedUri} from '@/state/feeds/queries/source/resolve-did'
import {useSession} from '@/state/session'
import {useTellFailure} from '@/state/shell/tell-failure'
import {
  useCreateStarterPackMutation,
  useEditStarterPackMutation,
} from '@/state/starter-packs/queries/mutations'
import type {WizardProps} from './state'

/** A pack as it stands on the network. */
export interface Current {
  currentStarterPack: StarterPackView
  currentListItems: ListItemView[]
  /** Reads anew who is in it: a write that failed may have changed some. */
  refresh: () => Promise<unknown>
}

interface Options extends WizardProps {
  current?: Current
  defaultName: string
  onCreated: (pack: {name: string; rkey: string}) => void
  onEdited: () => void
}

/** Writes the pack, once. */
export function useFinish({state, dispatch, current, defaultName, onCreated, onEdited}: Options) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const {metric} = useAnalytics()
  const {currentAccount} = useSession()
  const {once} = useOnce()
  const [error, setError] = useState<string>()
  const {fail} = useTellFailure(setError)
  const did = currentAccount?.did ?? ''
  const {profiles, feeds} = state

  const onError = (failure: Error) => {
    logger.error('Failed to write a starter pack', {safeMessage: failure})
    fail(failure)
  }
  const create = useCreateStarterPackMutation({
    onError,
    onSuccess({uri}) {
      const {rkey} = new AtUri(uri)
      metric('starterPack:create', {
        setName: state.name !== undefined,
        setDescription: state.description !== undefined,
        profilesCount: profiles.length,
        feedsCount: feeds.length,
      })
      void Image.prefetch(getStarterPackOgCard(did, rkey))
      const handle = currentAccount?.handle ?? ''
      const name = handle && !isInvalidHandle(handle) ? handle : did
      precacheResolvedUri(queryClient, name, did)
      dispatch({type: 'SetProcessing', processing: false})
      onCreated({name, rkey})
    },
  })
  const edit = useEditStarterPackMutation({
    onError,
    onSuccess() {
      Toast.show(t`The starter pack was changed`)
      onEdited()
    },
  })

  const write = async () => {
    setError(undefined)
    dispatch({type: 'SetProcessing', processing: true})
    const content = {
      name: state.name?.trim() || defaultName,
      description: state.description?.trim(),
      profiles: [{did: state.targetDid ?? did}, ...profiles],
      feeds,
    }
    try {
      await (current ? edit.mutateAsync({...content, ...current}) : create.mutateAsync(content))
      return PLACED
    } catch {
      await current?.refresh()
      dispatch({type: 'SetProcessing', processing: false})
    }
  }
  return {error, finish: () => once(write)}
}
