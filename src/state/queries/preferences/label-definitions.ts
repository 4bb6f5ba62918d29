import {useQuery} from '@tanstack/react-query'
import {getAppLabelers} from '@/atproto/labelers'
import type {LabelerViewDetailed} from '@/atproto/lexicon/labeler'
import {typeTest} from '@/atproto/lexicon/types'
import {interpretLabelValueDefinitions} from '@/atproto/moderation/labels'
import type {InterpretedLabelValueDefinition} from '@/atproto/moderation/types'
import {STALE} from '@/state/queries'
import {useAgent} from '@/state/session'
import type {UsePreferencesQueryResponse} from './defaults'
import {useKnownPreferences, usePreferencesQuery} from './query'

interface LabelDefinitions {
  /** By the labeler's DID. */
  labelDefs: Record<string, InterpretedLabelValueDefinition[]>
  labelers: LabelerViewDetailed[]
}

const isDetailed = typeTest('app.zudi.labeler.defs#labelerViewDetailed')
const NONE: LabelDefinitions = {labelDefs: {}, labelers: []}

const kept = (dids: string[]) => ({
  queryKey: ['label-definitions', dids],
  placeholderData: (previous?: LabelDefinitions) => previous,
})

/** The meanings of labels, from the user's labelers. What judges everything that is shown asks for them. */
export const useLabelDefinitionsQuery = (): LabelDefinitions => useLabelersQuery().data ?? NONE

/** The same as they are known, for marks and covers, which come with each row of a list. It never asks. */
export function useLabelDefinitions(): LabelDefinitions {
  const dids = useKnownPreferences(labelersOf) ?? []
  return useQuery<LabelDefinitions>({...kept(dids), enabled: false}).data ?? NONE
}

/**
 * The labelers that the reader listens to. Those known so far stay in force while newer ones load.
 * Pages that can't do without them learn here that they could not be loaded, and can ask again.
 */
export function useLabelersQuery() {
  const agent = useAgent()
  const preferences = usePreferencesQuery()
  const dids = preferences.data ? labelersOf(preferences.data) : []
  const labelers = useQuery({
    ...kept(dids),
    queryFn: async (): Promise<LabelDefinitions> => {
      const {data} = await agent.call('app.zudi.labeler.getServices', {dids, detailed: true})
      const labelers = data.views.filter(isDetailed)
      const labelDefs = Object.fromEntries(
        labelers.map(labeler => [labeler.creator.did, interpretLabelValueDefinitions(labeler)]),
      )
      return {labelDefs, labelers}
    },
    enabled: dids.length > 0,
    staleTime: STALE.HOURS.ONE,
    refetchOnWindowFocus: true,
    structuralSharing: true,
  })
  const isUnknown = preferences.isError && !preferences.data
  return {
    data: labelers.data,
    isError: isUnknown || labelers.isError,
    refetch: isUnknown ? preferences.refetch : labelers.refetch,
  }
}

/** Guests subscribe to none, but the app's own labelers hold for everybody. */
function labelersOf({moderationPrefs}: UsePreferencesQueryResponse): string[] {
  const {labelers} = moderationPrefs
  return labelers.length ? labelers.map(({did}) => did) : [...getAppLabelers()]
}
