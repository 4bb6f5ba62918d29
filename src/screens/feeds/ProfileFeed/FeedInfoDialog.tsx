/*
 * Shows the details of one feed in a dialog: name, maker, description and likes, with buttons to
 * save, share and report it. The caller owns the dialog control and the saved state; likes are
 * handled here through useFeedLike. Saving, liking and reporting pass through requireAuth, while
 * sharing works without it. Parts that rest on the feed's view are left out when there is none.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {AtUri} from '@/atproto/ids/at-uri'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {useLikesText} from '@/components/feeds/card/useLikesText'
import {ArrowOutOfBox_Stroke2_Corner0_Rounded as Share} from '@/components/icons/ArrowOutOfBox'
import {Bookmark} from '@/components/icons/Bookmark'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {Flag_Stroke2_Corner0_Rounded as Flag} from '@/components/icons/Flag'
import {
  Heart2_Stroke2_Corner0_Rounded as Heart,
  Heart2_Filled_Stroke2_Corner0_Rounded as Liked,
} from '@/components/icons/Heart2'
import {useReading} from '@/components/kit/reading'
import {InlineLinkText} from '@/components/Link/Link'
import {ReportDialog} from '@/components/moderation/report/ReportDialog'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {RichText} from '@/components/RichText/RichText'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {makeCustomFeedLink, makeProfileLink} from '@/lib/links/makers'
import {shareUrl} from '@/lib/links/share'
import {toZudiAppUrl} from '@/lib/links/urls'
import {sanitizeHandle} from '@/lib/strings/handles'
import type {FeedSourceFeedInfo} from '@/state/feeds/queries/source/source'
import {useFeedLike} from '@/state/feeds/useFeedLike'
import {useRequireAuth} from '@/state/session'

interface Props {
  control: Dialog.DialogControl
  info: FeedSourceFeedInfo
  /**
   * Sets the label, icon and text of the save button. It has no effect when toggleSaved is
   * undefined, because the button is then not drawn.
   */
  isSaved: boolean
  /** None for a feed that everybody has. */
  toggleSaved: (() => void) | undefined
  /**
   * Disables the save button while a change is under way, so that a second press cannot start
   * another.
   */
  isBusy: boolean
}

/** All that is known of a feed, and what one can do with it. */
export const FeedInfoDialog = (props: Props) => (
  <Dialog.Outer control={props.control} nativeOptions={{preventExpansion: true}}>
    <Dialog.Handle />
    <Inner {...props} />
  </Dialog.Outer>
)

/**
 * A component of its own, so that its hooks run beneath Dialog.Outer and not in the screen that
 * holds the dialog.
 */
function Inner({info, isSaved, toggleSaved, isBusy}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const requireAuth = useRequireAuth()
  // A second control, separate from the one in the props: the report dialog opens from inside this
  // one.
  const report = Dialog.useDialogControl()
  // The view can be missing. The maker's link, the likes and the report all hang on it, whereas
  // name, description and sharing come from the info itself.
  const {displayName, description, creatorHandle, view} = info
  const {host, rkey} = new AtUri(info.uri)
  const by = sanitizeHandle(creatorHandle, '@')
  // The zero minWidth lets the text column shrink below the width of its content, so a long name
  // is cut at two lines and does not push the row wider. Save and Share both have flex_1: without
  // toggleSaved, Share fills the row alone. The report subject is a copy of the view with $type
  // added, which states what kind of record it is.
  return (
    <Dialog.ScrollableInner label={displayName}>
      <View style={a.gap_lg}>
        <View style={[row, a.align_center, a.gap_md]}>
          <UserAvatar type="algo" size={56} avatar={info.avatar} />
          <View style={[a.flex_1, {minWidth: 0}]}>
            <Text
              emoji
              accessibilityRole="header"
              numberOfLines={2}
              style={[a.text_2xl, a.font_bold, a.leading_tight]}
            >
              {displayName}
            </Text>
            {view && (
              <InlineLinkText
                to={makeProfileLink(view.creator)}
                label={t`Feed by ${by}`}
                disableMismatchWarning
                numberOfLines={1}
                style={[a.text_md, a.leading_snug]}
              >
                {t`By ${by}`}
              </InlineLinkText>
            )}
          </View>
        </View>
        {description.text !== '' && <RichText value={description} enableTags />}
        {view && <Likes info={info} />}
        <View style={[row, a.gap_sm]}>
          {toggleSaved && (
            <Button
              testID="saveFeed"
              label={isSaved ? t`Remove ${displayName} from your feeds` : t`Save ${displayName}`}
              size="large"
              color="secondary"
              disabled={isBusy}
              style={a.flex_1}
              onPress={() => requireAuth(toggleSaved)}
            >
              <ButtonIcon icon={isSaved ? Check : Bookmark} position="left" />
              <ButtonText>{isSaved ? t`Saved` : t`Save`}</ButtonText>
            </Button>
          )}
          <Button
            label={t`Share ${displayName}`}
            size="large"
            color="secondary"
            style={a.flex_1}
            onPress={() => void shareUrl(toZudiAppUrl(makeCustomFeedLink(host, rkey)), displayName)}
          >
            <ButtonIcon icon={Share} position="left" />
            <ButtonText>{t`Share`}</ButtonText>
          </Button>
        </View>
        {view && (
          <>
            <Button
              label={t`Report this feed`}
              size="small"
              color="secondary"
              variant="ghost"
              style={a.self_center}
              onPress={() => requireAuth(report.open)}
            >
              <ButtonIcon icon={Flag} position="left" />
              <ButtonText>{t`Report this feed`}</ButtonText>
            </Button>
            <ReportDialog
              control={report}
              subject={{...view, $type: 'app.zudi.feed.defs#generatorView'}}
            />
          </>
        )}
      </View>
    </Dialog.ScrollableInner>
  )
}

/**
 * Kept apart from Inner because hooks cannot be called conditionally: Inner draws it only where
 * there is a view, and so useFeedLike does not run for feeds without one.
 */
function Likes({info}: {info: FeedSourceFeedInfo}) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {row} = useReading()
  const requireAuth = useRequireAuth()
  // While isBusy is set the heart is disabled, so one toggle ends before the next can begin.
  const {isLiked, isBusy, toggle} = useFeedLike(info)
  const {host, rkey} = new AtUri(info.uri)
  // The filled heart is drawn directly and not through ButtonIcon, as it brings its own colour.
  // useLikesText is a hook although it is called within the markup, so it must not be moved behind
  // a condition. A missing like count is read as 0.
  return (
    <View style={[row, a.align_center, a.gap_sm]}>
      <Button
        testID="likeFeed"
        label={isLiked ? t`Unlike` : t`Like this feed`}
        size="small"
        shape="round"
        color="secondary"
        disabled={isBusy}
        onPress={() => requireAuth(toggle)}
      >
        {isLiked ? <Liked size="sm" fill={palette.negative_400} /> : <ButtonIcon icon={Heart} />}
      </Button>
      <InlineLinkText
        to={makeCustomFeedLink(host, rkey, 'liked-by')}
        label={t`Who liked this feed`}
        disableMismatchWarning
        style={[a.text_md, a.font_semi_bold, atoms.text_contrast_medium]}
      >
        {useLikesText(info.likeCount ?? 0)}
      </InlineLinkText>
    </View>
  )
}
