/*
 * Draws the notice for a feed that has ended, with one button that puts Discover in its place and
 * one that removes it. Both actions run through one helper that turns a failure into a log entry
 * and a warning. Each waits for its mutation before it touches the selected feed, so a failed
 * write leaves the reader where they were. While either mutation is pending, both buttons are
 * disabled.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {DISCOVER_FEED_URI} from '@/atproto/built-in-feeds'
import {Button, ButtonText} from '@/components/Button/Button'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {DISCOVER} from '@/lib/feeds/api/descriptor'
import {logger} from '@/logger'
import {useSelectedFeed, useSetSelectedFeed} from '@/state/feeds/selected-feed/selected-feed'
import {
  useRemoveFeedMutation,
  useReplaceForYouWithDiscoverFeedMutation,
} from '@/state/queries/preferences/mutations'
import {usePreferencesQuery} from '@/state/queries/preferences/query'

/** Stands in the list of a feed that is no longer run, with two ways out of it. */
export function FeedShutdownMsg({feedUri}: {feedUri: string}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const selectedFeed = useSelectedFeed()
  const setSelectedFeed = useSetSelectedFeed()
  // Until the preferences have loaded this is empty, and both lookups below give undefined.
  const savedFeeds = usePreferencesQuery().data?.savedFeeds ?? []
  const {mutateAsync: removeFeed, isPending: isRemoving} = useRemoveFeedMutation()
  const {mutateAsync: replaceFeed, isPending: isReplacing} =
    useReplaceForYouWithDiscoverFeedMutation()
  const isBusy = isRemoving || isReplacing
  const forYouFeedConfig = savedFeeds.find(({value}) => value === feedUri)
  const discoverFeedConfig = savedFeeds.find(({value}) => value === DISCOVER_FEED_URI)

  // Catches whatever run throws, so the button handlers don't reject. The steps of run that follow
  // the throw are skipped, among them its success message.
  async function change(run: () => Promise<unknown>) {
    try {
      await run()
    } catch (error) {
      logger.error('Failed to update feeds', {message: String(error)})
      Toast.show(t`Your feeds could not be changed. Check your connection and try again.`, {
        type: 'warning',
      })
    }
  }

  const remove = () =>
    change(async () => {
      // A feed can be on view without being saved. Then there is nothing to write and nothing to
      // report, but the selection below is still checked.
      if (forYouFeedConfig) {
        await removeFeed(forYouFeedConfig)
        Toast.show(t`Removed from your feeds`)
      }
      if (selectedFeed === `feedgen|${feedUri}`) setSelectedFeed(DISCOVER)
    })

  const replace = () =>
    change(async () => {
      // Either entry may be undefined, if the old feed or Discover is not among the saved ones.
      await replaceFeed({forYouFeedConfig, discoverFeedConfig})
      // Follows the awaited write. The other way round, a failure would leave Discover selected
      // with the old feed still saved.
      setSelectedFeed(DISCOVER)
      Toast.show(t`The feed was replaced with Discover`)
    })

  return (
    <View style={[a.align_center, a.gap_md, a.px_2xl, a.py_3xl]}>
      <Text style={[a.text_xl, a.font_bold, a.text_center]}>
        <Trans>This feed has come to an end</Trans>
      </Text>
      <Text style={[a.text_md, a.leading_snug, a.text_center, atoms.text_contrast_medium]}>
        <Trans>Nobody runs it any more. Discover shows you what people enjoy right now.</Trans>
      </Text>
      <View style={[a.w_full, a.gap_sm, a.pt_sm, {maxWidth: 320}]}>
        <Button
          label={t`Replace with Discover`}
          color="primary"
          size="large"
          disabled={isBusy}
          onPress={replace}
        >
          <ButtonText>
            <Trans>Replace with Discover</Trans>
          </ButtonText>
        </Button>
        <Button
          label={t`Remove feed`}
          color="secondary"
          size="large"
          disabled={isBusy}
          onPress={remove}
        >
          <ButtonText>
            <Trans>Remove feed</Trans>
          </ButtonText>
        </Button>
      </View>
    </View>
  )
}
