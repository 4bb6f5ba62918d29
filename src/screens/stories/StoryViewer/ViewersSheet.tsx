/*
 * Lists who viewed a story and who replied to it, in one dialog with two tabs. `Content` runs both
 * paged queries and feeds the chosen one to a single list, whose rows both end up in `PersonLine`.
 * The story data brings just a did and a time for a person, so the line looks up the profile
 * itself. Opening a profile waits for the dialog to close, and a reply row hands the same `close`
 * to the chat hook.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {Alert} from '@/components/Alert/Alert'
import * as Dialog from '@/components/Dialog'
import {Message_Stroke2_Corner0_Rounded as Message} from '@/components/icons/Message'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {readingOf, useReading} from '@/components/kit/reading'
import {Error as LoadError} from '@/components/List/Error'
import {Loader} from '@/components/Loader/Loader'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {nameOf as addressOf} from '@/components/posts/open-post'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import type {StoryRecord, StoryReply, StoryView} from '@/lib/stories/api/stories'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import {useTickEveryMinute} from '@/state/device/tick'
import {useOpenChat} from '@/state/messages/useOpenChat'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useDeleteStoryReplyMutation} from '@/state/stories/queries/changes'
import {useStoryRepliesQuery, useStoryViewersQuery} from '@/state/stories/queries/stories'
import {clipPush} from '@/state/videos/video-strip/clip-navigation'
import {nameOf} from './StoryHead'

interface Props {
  control: Dialog.DialogControl
  story: StoryRecord
}

/** Who has seen a story of one's own, and what they answered. */
export const ViewersSheet = ({control, story}: Props) => (
  <Dialog.Outer control={control} testID="storyViewers">
    <Dialog.Handle />
    <Content story={story} />
  </Dialog.Outer>
)

/**
 * The key that is present tells the two kinds apart, so the list checks `'view' in row` and needs
 * no extra tag.
 */
type Row = {view: StoryView} | {reply: StoryReply}

function Content({story}: {story: StoryRecord}) {
  const {t} = useLingui()
  const [showsReplies, setShowsReplies] = useState(false)
  // Both queries run whichever tab is open, because the tab names show both numbers and switching
  // should not start from nothing.
  const viewers = useStoryViewersQuery(story.id)
  const replies = useStoryRepliesQuery(story.id)
  // Pages are joined into one list. Before the first page arrives this is empty, which is why the
  // empty view below has to look at the query's state too.
  const views = viewers.data?.pages.flatMap(page => page.viewers) ?? []
  const answers = replies.data?.pages.flatMap(page => page.replies) ?? []
  // Paging, errors and retry below all follow the query of the open tab.
  const shown = showsReplies ? replies : viewers
  const rows: Row[] = showsReplies ? answers.map(reply => ({reply})) : views.map(view => ({view}))
  // The record's count may cover viewers not loaded yet, and the loaded list may have outgrown the
  // record. With a count of 12 and 5 loaded it shows 12; with 3 and 4 loaded it shows 4.
  const count = Math.max(story.viewCount, views.length)
  // There is no total for replies, so this counts the loaded ones: 20 with a further page reads
  // "20+", and plain "20" once the last page is in.
  const number = `${answers.length}${replies.hasNextPage ? '+' : ''}`
  // A further page is requested only if there is one and no fetch is under way, as the end can be
  // reached repeatedly while scrolling. An empty list is checked for an error first, then for a
  // pending load, and only then said to have no entries.
  return (
    <Dialog.InnerFlatList
      data={rows}
      keyExtractor={row => ('view' in row ? row.view.viewerDid : row.reply.id)}
      renderItem={({item}) =>
        'view' in item ? (
          <ViewerRow {...item.view} />
        ) : (
          <ReplyRow storyId={story.id} reply={item.reply} />
        )
      }
      onEndReached={() => shown.hasNextPage && !shown.isFetching && void shown.fetchNextPage()}
      ListHeaderComponent={
        <Tabs
          names={[t`Seen by ${count}`, replies.data ? t`Replies ${number}` : t`Replies`]}
          at={showsReplies ? 1 : 0}
          onChoose={at => setShowsReplies(at === 1)}
        />
      }
      ListEmptyComponent={
        shown.isError ? (
          <LoadError message={cleanError(shown.error)} onRetry={() => void shown.refetch()} />
        ) : (
          <View style={[a.align_center, {paddingVertical: 48}]}>
            {shown.isPending ? (
              <Loader size="xl" />
            ) : (
              <Text style={[a.text_md, a.text_center]}>
                {showsReplies ? t`No replies yet` : t`Nobody has seen it yet`}
              </Text>
            )}
          </View>
        )
      }
    />
  )
}

interface TabsProps {
  names: string[]
  /**
   * Index into `names` of the open tab.
   */
  at: number
  onChoose: (at: number) => void
}

function Tabs({names, at, onChoose}: TabsProps) {
  const {atoms} = useTheme()
  const {row} = useReading()
  // Keyed by index, since the names change as counts arrive and a key made of the name would
  // remount the tab. The 34 point height plus 6 above and below gives 46 points to touch.
  return (
    <View role="tablist" style={[row, a.gap_sm, a.px_lg, {paddingTop: 28, paddingBottom: 8}]}>
      {names.map((name, index) => (
        <Pressable
          key={index}
          role="tab"
          accessibilityLabel={name}
          aria-selected={index === at}
          hitSlop={{top: 6, bottom: 6}}
          onPress={() => onChoose(index)}
          style={[
            styles.tab,
            index === at ? {backgroundColor: atoms.text.color} : atoms.bg_contrast_100,
          ]}
        >
          <Text
            style={[a.text_sm, a.font_semi_bold, a.tabular, index === at && atoms.text_inverted]}
          >
            {name}
          </Text>
        </Pressable>
      ))}
    </View>
  )
}

export const ViewerRow = ({viewerDid, viewedAt}: StoryView) => (
  <PersonLine did={viewerDid} since={viewedAt} />
)

/**
 * A reply with its two actions, answering in a chat and deleting.
 */
function ReplyRow({storyId, reply}: {storyId: string; reply: StoryReply}) {
  const {t} = useLingui()
  const {palette} = useTheme()
  // Each row has a mutation of its own, so a pending delete dims and blocks the button of that
  // reply alone.
  const {mutateAsync, isPending} = useDeleteStoryReplyMutation(storyId)
  const {close} = Dialog.useDialogContext()
  const {isBusy, openChat} = useOpenChat(reply.authorDid, close)
  // `mutateAsync` rejects on failure. The catch shows the error as a toast and keeps the rejection
  // from going unhandled.
  const remove = () => void mutateAsync(reply.id).catch(error => Toast.showError(error))
  // Nothing is deleted until the destructive button is pressed; cancelling has no handler at all.
  const ask = () =>
    Alert.alert(t`Delete this reply?`, undefined, [
      {text: t`Cancel`, style: 'cancel'},
      {text: t`Delete`, style: 'destructive', onPress: remove},
    ])
  // The text is aligned by the direction of the reply itself, which may differ from that of the
  // app's language.
  return (
    <PersonLine
      did={reply.authorDid}
      since={reply.createdAt}
      end={
        <>
          <Pressable
            testID="storyAnswerBack"
            role="button"
            accessibilityLabel={t`Reply`}
            accessibilityHint={t`Opens the conversation`}
            disabled={isBusy}
            onPress={openChat}
            style={({pressed}) => [styles.button, (pressed || isBusy) && {opacity: 0.5}]}
          >
            <Message size="md" fill={palette.primary_600} />
          </Pressable>
          <Pressable
            role="button"
            accessibilityLabel={t`Delete`}
            disabled={isPending}
            onPress={ask}
            style={({pressed}) => [styles.button, (pressed || isPending) && {opacity: 0.5}]}
          >
            <Trash size="md" fill={palette.negative_500} />
          </Pressable>
        </>
      }
    >
      <Text
        emoji
        style={[a.text_md, a.leading_snug, readingOf(startsRightToLeft(reply.text)).textStart]}
      >
        {reply.text}
      </Text>
    </PersonLine>
  )
}

interface LineProps {
  did: string
  since: string
  /**
   * Stands beside the pressable part, so its buttons don't open the profile.
   */
  end?: ReactNode
  /**
   * Stands under the name, inside the pressable part: a tap on it opens the profile.
   */
  children?: ReactNode
}

function PersonLine({did, since, end, children}: LineProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row, textStart} = useReading()
  const {close} = Dialog.useDialogContext()
  const timeAgo = useGetTimeAgo()
  // A changing `now` renders the line again, so the age stays right while the sheet is open.
  const now = useTickEveryMinute()
  const {data: profile} = useProfileQuery({did})
  // Until the profile is loaded, or if it can't be, the did stands in for the name.
  const name = nameOf(profile) ?? did
  // The push is passed to `close` as a callback instead of being called next to it, so the profile
  // doesn't open under a sheet that is still there. The did serves as the address when no profile
  // is loaded.
  return (
    <View style={[row, a.align_center, a.px_lg, atoms.border_contrast_low, styles.line]}>
      <Pressable
        testID="storyPerson"
        role="button"
        accessibilityLabel={name}
        accessibilityHint={t`Opens the profile`}
        onPress={() => close(() => clipPush('Profile', {name: profile ? addressOf(profile) : did}))}
        style={({pressed}) => [row, a.flex_1, a.gap_md, pressed && {opacity: 0.6}]}
      >
        <UserAvatar avatar={profile?.avatar} name={name} size={36} noBorder />
        <View style={[a.flex_1, a.justify_center]}>
          <View style={[row, a.align_baseline, a.gap_sm]}>
            <Text
              emoji
              numberOfLines={1}
              style={[a.text_md, a.font_semi_bold, a.flex_shrink, textStart]}
            >
              {name}
            </Text>
            <Text style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>
              {timeAgo(since, now, {format: 'short'})}
            </Text>
          </View>
          {children}
        </View>
      </Pressable>
      {end}
    </View>
  )
}

/**
 * The tab's radius is half its height, which makes the ends round; change the two together.
 */
const styles = StyleSheet.create({
  tab: {height: 34, borderRadius: 17, paddingHorizontal: 14, justifyContent: 'center'},
  line: {paddingVertical: 10, borderBottomWidth: StyleSheet.hairlineWidth},
  button: {width: 44, height: 44, alignItems: 'center', justifyContent: 'center'},
})
