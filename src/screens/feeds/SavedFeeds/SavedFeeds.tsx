/*
 * Lets the reader rearrange the saved feeds and writes the result in one go. SavedFeeds waits for
 * the preferences and then mounts Editor, which keeps a draft list apart from the stored one. Rows
 * and notices replace that draft, and nothing is sent until Save is pressed. After a successful
 * save the draft is dropped, and the screen goes back if it is still in front.
 */
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {type ReactNode, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeOut, LinearTransition} from 'react-native-reanimated'
import type {SavedFeed} from '@/atproto/lexicon/actor'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {ErrorMessage} from '@/components/feeds/errors/ErrorMessage'
import {useAskBeforeChange} from '@/components/forms/hold'
import {FloppyDisk_Stroke2_Corner0_Rounded as Disk} from '@/components/icons/FloppyDisk'
import {SectionTitle} from '@/components/kit/SectionTitle'
import * as Layout from '@/components/Layout'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {isSame, isTimeline, sectionsOf, withTimeline} from '@/lib/feeds/saved-feeds'
import {logger} from '@/logger'
import type {UsePreferencesQueryResponse} from '@/state/queries/preferences/defaults'
import {useOverwriteSavedFeedsMutation} from '@/state/queries/preferences/mutations'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useWholeShell} from '@/state/shell/minimal-mode'
import {FeedRow} from './FeedRow'
import {NoFollowingFeed, NoSavedFeedsOfAnyType} from './notices'

/** Where the saved feeds are pinned, put in order and taken out, all in one go. */
export function SavedFeeds() {
  const {t} = useLingui()
  const {data: preferences, error, refetch} = usePreferencesQuery()
  useWholeShell()
  // The error is shown only when there are no preferences at all. If a refetch fails later, the
  // editor stays mounted and the draft in it is kept.
  return (
    <Layout.Screen testID="savedFeedsScreen">
      {preferences ? (
        <Editor preferences={preferences} />
      ) : (
        <>
          <Layout.ViewHeader title={t`Your feeds`} />
          {error && (
            <ErrorMessage message={cleanError(error)} onPressTryAgain={() => void refetch()} />
          )}
        </>
      )}
    </Layout.Screen>
  )
}

function Editor({preferences: {savedFeeds}}: {preferences: UsePreferencesQueryResponse}) {
  const {t} = useLingui()
  const navigation = useNavigation()
  const bottom = useBottomBarOffset(24)
  // As long as nothing is edited here, what another phone adds comes in.
  const [edited, setEdited] = useState<SavedFeed[]>()
  // Undefined means that nothing was edited. An empty array is a real edit: the reader has removed
  // every feed.
  const feeds = edited ?? savedFeeds
  // Others can change them meanwhile: an order from another day would undo that.
  useAskBeforeChange(!isSame(feeds, savedFeeds))
  const {mutateAsync: overwrite} = useOverwriteSavedFeedsMutation()
  const {isBusy, once} = useOnce()
  const {pinned, unpinned} = sectionsOf(feeds)

  // `once` supplies the isBusy that disables the button and shows the loader while the save runs.
  const save = () =>
    once(async () => {
      try {
        await overwrite(feeds)
        // Compares by identity with the list that was sent. If another feed was pinned during the
        // request, `now` is a newer array and is kept; otherwise the draft is dropped and the
        // stored list shows through again.
        setEdited(now => (now === feeds ? undefined : now))
        Toast.show(t`Your feeds were updated`)
        // Whoever has left by themselves meanwhile stays where they are.
        if (!navigation.isFocused()) return
        // The screen may have been opened with nothing behind it, for instance straight from a
        // link; then it leads to the Feeds page.
        if (navigation.canGoBack()) navigation.goBack()
        else navigation.navigate('Feeds')
      } catch (error) {
        // The draft is not cleared on this path when the write fails, so the reader's changes are
        // still there for another press of Save.
        logger.error('Failed to toggle pinned feed', {message: error})
        Toast.showError(
          error,
          t`Your feeds could not be changed. Check your connection and try again.`,
        )
      }
    })
  // Each row gets the full list, since a change to one section has to carry the other along. The
  // record id as key lets a row keep its identity when it moves within its section, so the move is
  // animated. A row that changes section leaves one array and is mounted anew in the other.
  const section = (records: SavedFeed[]) =>
    records.map(record => (
      <Animated.View
        key={record.id}
        layout={LinearTransition.duration(200)}
        exiting={FadeOut.duration(120)}
      >
        <FeedRow record={record} feeds={feeds} onChange={setEdited} />
      </Animated.View>
    ))
  // Save is disabled as long as the list equals the stored one. Adding the timeline from the
  // notice changes the draft like any other edit and still has to be saved. An empty list meets
  // both conditions at the top, so both notices appear.
  return (
    <>
      <Layout.Header.Outer noBottomBorder>
        <Layout.Header.BackButton />
        <Layout.Header.Content>
          <Layout.Header.TitleText>{t`Your feeds`}</Layout.Header.TitleText>
        </Layout.Header.Content>
        <Button
          testID="saveChangesBtn"
          label={t`Save`}
          size="small"
          color="primary"
          disabled={isBusy || isSame(feeds, savedFeeds)}
          onPress={save}
        >
          <ButtonIcon icon={isBusy ? Loader : Disk} position="left" />
          <ButtonText>{t`Save`}</ButtonText>
        </Button>
      </Layout.Header.Outer>
      <Layout.Content contentContainerStyle={{paddingBottom: bottom}}>
        {!feeds.length && <NoSavedFeedsOfAnyType onFind={() => navigation.navigate('Feeds')} />}
        {!feeds.some(isTimeline) && (
          <NoFollowingFeed onAddFeed={() => setEdited(withTimeline(feeds))} />
        )}
        <SectionHeaderText>{t`Pinned to Home`}</SectionHeaderText>
        {section(pinned)}
        <SectionHeaderText>
          {t({message: 'Saved', context: 'Feeds that are not on Home'})}
        </SectionHeaderText>
        {section(unpinned)}
        {!unpinned.length && <Hint>{t`What you unpin stays here.`}</Hint>}
      </Layout.Content>
    </>
  )
}

/**
 * The line below belongs to the header itself, so a section without rows is still set off from
 * what follows.
 */
export const SectionHeaderText = ({children}: {children: ReactNode}) => (
  <View
    style={[
      a.w_full,
      a.px_lg,
      a.pt_xl,
      a.pb_md,
      {borderBottomWidth: StyleSheet.hairlineWidth},
      useTheme().atoms.border_contrast_low,
    ]}
  >
    <SectionTitle>{children}</SectionTitle>
  </View>
)

const Hint = ({children}: {children: ReactNode}) => (
  <Text style={[a.px_lg, a.py_lg, a.text_md, useTheme().atoms.text_contrast_medium]}>
    {children}
  </Text>
)
