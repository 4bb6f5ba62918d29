/*
 * Fetches the labelers named in the preferences and sorts the meanings of their labels by labeler.
 * `Provider` runs the query and shares its result through the context, so `useLabelDefinitions`
 * reads it without a query of its own.
 */
import {useQuery} from '@tanstack/react-query'
import {createContext, type PropsWithChildren, useContext} from 'react'
import type {LabelerViewDetailed} from '@/atproto/lexicon/labeler'
import {typeTest} from '@/atproto/lexicon/types'
import {interpretLabelValueDefinitions} from '@/atproto/moderation/labels'
import type {InterpretedLabelValueDefinition} from '@/atproto/moderation/types'
import {STALE} from '@/state/queries'
import {useAgent} from '@/state/session'
import {usePreferencesQuery} from './query'

interface LabelDefinitions {
  /** By the labeler's DID. */
  labelDefs: Record<string, InterpretedLabelValueDefinition[]>
  labelers: LabelerViewDetailed[]
}

const isDetailed = typeTest('app.zudi.labeler.defs#labelerViewDetailed')
/**
 * One shared object, so that readers without an answer get the same reference at each render.
 */
const NONE: LabelDefinitions = {labelDefs: {}, labelers: []}

const LabelDefsStateContext = createContext(NONE)
LabelDefsStateContext.displayName = 'LabelDefsStateContext'

/** What the labels of the user's labelers mean, for the moderation of everything below. */
export function Provider({children}: PropsWithChildren) {
  return (
    <LabelDefsStateContext value={useLabelDefinitionsQuery()}>{children}</LabelDefsStateContext>
  )
}

/**
 * Outside a `Provider` this gives `NONE`; it does not throw.
 */
export const useLabelDefinitions = () => useContext(LabelDefsStateContext)

/** The definitions known so far stay in force while newer ones load. */
export function useLabelDefinitionsQuery(): LabelDefinitions {
  const agent = useAgent()
  const {data: preferences} = usePreferencesQuery()
  // Empty while the preferences load and when they name no labeler; the query then stays disabled.
  const dids = preferences?.moderationPrefs.labelers.map(({did}) => did) ?? []
  const {data} = useQuery({
    queryKey: ['label-definitions', dids],
    queryFn: async (): Promise<LabelDefinitions> => {
      const {data} = await agent.call('app.zudi.labeler.getServices', {dids, detailed: true})
      // Other kinds of view in the answer are dropped, from the definitions and from the list
      // alike.
      const labelers = data.views.filter(isDetailed)
      const labelDefs = Object.fromEntries(
        labelers.map(labeler => [labeler.creator.did, interpretLabelValueDefinitions(labeler)]),
      )
      return {labelDefs, labelers}
    },
    enabled: dids.length > 0,
    staleTime: STALE.HOURS.ONE,
    refetchOnWindowFocus: true,
    // The DIDs are part of the key, so a changed list starts an entry without data. The former
    // answer bridges that gap, where readers would otherwise fall back to `NONE`.
    placeholderData: previous => previous,
  })
  return data ?? NONE
}
