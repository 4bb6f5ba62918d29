import {useMutation, useQueryClient} from '@tanstack/react-query'
import {DISCOVER_FEED_URI} from '@/atproto/built-in-feeds'
import type {
  MutedWord,
  PostInteractionSettingsPref,
  ProgressGuide,
  SavedFeed,
} from '@/atproto/lexicon/actor'
import {
  addSavedFeeds,
  type ContentLabelSetting,
  changeSavedFeeds,
  dismissNudges,
  type PreferenceChange,
  queueNudges,
  removeMutedWords,
  removeSavedFeeds,
  setActiveProgressGuide,
  setAdultContent,
  setContentLabel,
  setFeedView,
  setThreadView,
  setVerificationPrefs,
  updateMutedWord,
  updateSavedFeeds,
  upsertMutedWords,
} from '@/atproto/preferences/change'
import {useAnalytics} from '@/state/analytics/analytics'
import {useAgent} from '@/state/session'
import type {FeedViewPreferences, ThreadViewPreferences} from './defaults'
import {invalidatePreferences} from './query'
import {overwriteFeeds} from './saved-feeds'

type NewFeed = Omit<SavedFeed, 'id'>

/** One change of the account's preferences. It is done when the preferences were read anew. */
export function usePreferenceMutation<Input = void>(
  change: (input: Input) => PreferenceChange,
  onWritten?: (input: Input) => void,
) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: async (input: Input) => {
      await agent.updatePreferences(change(input))
      onWritten?.(input)
      await invalidatePreferences(queryClient)
    },
  })
}

/** For tools that try a new account; the app keeps what people chose. */
export const useClearPreferencesMutation = () => usePreferenceMutation(() => () => [])

export function usePreferencesSetContentLabelMutation() {
  const {metric} = useAnalytics()
  return usePreferenceMutation(setContentLabel, ({visibility}: ContentLabelSetting) =>
    metric('moderation:changeLabelPreference', {preference: visibility}),
  )
}

/** For one change of any label; the app's own road is `usePreferencesSetContentLabelMutation`. */
export const useSetContentLabelMutation = () => usePreferenceMutation(setContentLabel)

export const usePreferencesSetAdultContentMutation = () =>
  usePreferenceMutation(({enabled}: {enabled: boolean}) => setAdultContent(enabled))

export const useSetFeedViewPreferencesMutation = () =>
  usePreferenceMutation((view: Partial<FeedViewPreferences>) => setFeedView('home', view))

export const useSetThreadViewPreferencesMutation = () =>
  usePreferenceMutation((view: Partial<ThreadViewPreferences>) => setThreadView(view))

export const useOverwriteSavedFeedsMutation = () =>
  usePreferenceMutation((feeds: SavedFeed[]) =>
    changeSavedFeeds(stored => overwriteFeeds(stored, feeds)),
  )

export const useAddSavedFeedsMutation = () =>
  usePreferenceMutation((feeds: NewFeed[]) => addSavedFeeds(feeds))

export const useRemoveFeedMutation = () =>
  usePreferenceMutation(({id}: Pick<SavedFeed, 'id'>) => removeSavedFeeds([id]))

export const useUpdateSavedFeedsMutation = () =>
  usePreferenceMutation((feeds: SavedFeed[]) => updateSavedFeeds(feeds))

/** Puts the discover feed in the place of the "For You" feed, which was shut down. */
export const useReplaceForYouWithDiscoverFeedMutation = () =>
  usePreferenceMutation(
    ({
      forYouFeedConfig,
      discoverFeedConfig,
    }: {
      forYouFeedConfig?: SavedFeed
      discoverFeedConfig?: SavedFeed
    }) => {
      const remove = removeSavedFeeds(forYouFeedConfig ? [forYouFeedConfig.id] : [])
      const pin = discoverFeedConfig
        ? updateSavedFeeds([{...discoverFeedConfig, pinned: true}])
        : addSavedFeeds([{type: 'feed', value: DISCOVER_FEED_URI, pinned: true}])
      return list => pin(remove(list))
    },
  )

export const useUpsertMutedWordsMutation = () =>
  usePreferenceMutation((words: MutedWord[]) => upsertMutedWords(words))

/** For a word whose terms change; the app's own road is `useUpsertMutedWordsMutation`. */
export const useUpdateMutedWordMutation = () =>
  usePreferenceMutation((word: MutedWord) => updateMutedWord(word))

export const useRemoveMutedWordMutation = () =>
  usePreferenceMutation((word: MutedWord) => removeMutedWords([word]))

/** For several words that go at once; the app takes them away one by one. */
export const useRemoveMutedWordsMutation = () =>
  usePreferenceMutation((words: MutedWord[]) => removeMutedWords(words))

/** For hints that the network keeps; the app keeps its own on the phone. So is `useDismissNudgesMutation`. */
export const useQueueNudgesMutation = () =>
  usePreferenceMutation((names: string | string[]) => queueNudges(names))

export const useDismissNudgesMutation = () =>
  usePreferenceMutation((names: string | string[]) => dismissNudges(names))

/** The app's own road is `state/feeds/progress-guide.ts`, which also counts the steps. */
export const useSetActiveProgressGuideMutation = () =>
  usePreferenceMutation((guide: ProgressGuide | undefined) => setActiveProgressGuide(guide))

export function useSetVerificationPrefsMutation() {
  const {metric} = useAnalytics()
  return usePreferenceMutation(setVerificationPrefs, ({hideBadges}: {hideBadges: boolean}) =>
    metric(`verification:settings:${hideBadges ? 'hideBadges' : 'unHideBadges'}`),
  )
}

/** Who may reply to one's new posts, and who may quote them. */
export function usePostInteractionSettingsMutation(
  told: {onError?: (error: Error) => void; onSettled?: () => void} = {},
) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    ...told,
    mutationFn: (settings: Omit<PostInteractionSettingsPref, '$type'>) =>
      agent.setPostInteractionSettings(settings),
    onSuccess: () => invalidatePreferences(queryClient),
  })
}
