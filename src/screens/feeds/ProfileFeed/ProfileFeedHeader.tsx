/*
 * Draws the header of a feed's page and the skeleton that stands in for it. Pressing the name
 * opens FeedInfoDialog, which is mounted here and driven by the same control. The pin in the
 * header and the save button in the dialog both work through one useSavedToggles, so they share a
 * busy state. Both are withheld for the feeds that getMirvakFeedStub knows.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import type {SavedFeed} from '@/atproto/lexicon/actor'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {useDialogControl} from '@/components/Dialog'
import {
  Pin_Stroke2_Corner0_Rounded as Pin,
  Pin_Filled_Corner0_Rounded as Pinned,
} from '@/components/icons/Pin'
import {TinyChevronBottom_Stroke2_Corner0_Rounded as More} from '@/components/icons/TinyChevronBottom'
import {HITSLOP_10} from '@/components/kit/hitslop'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {sanitizeHandle} from '@/lib/strings/handles'
import {type FeedSourceFeedInfo, getMirvakFeedStub} from '@/state/feeds/queries/source/source'
import {useSavedToggles} from '@/state/feeds/useSavedToggles'
import {useRequireAuth} from '@/state/session'
import {FeedInfoDialog} from './FeedInfoDialog'

const PICTURE = 36

interface Props {
  info: FeedSourceFeedInfo
  /**
   * The reader's saved entry for this feed, or undefined when it is not saved. Both the saved and
   * the pinned state are derived from it, with no copy kept here.
   */
  saved: SavedFeed | undefined
}

/** Which feed it is, with its pin. Its name opens all that is known of it. */
export function ProfileFeedHeader({info, saved}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const requireAuth = useRequireAuth()
  const about = useDialogControl()
  // Everybody has the two own feeds, pinned.
  const isRequired = Boolean(getMirvakFeedStub(info.uri))
  // Called once and shared: while either toggle runs, the pin and the dialog's save button are
  // both disabled, so the two cannot change the same entry at once.
  const toggles = useSavedToggles(info, saved)
  const {displayName} = info
  const by = sanitizeHandle(info.creatorHandle, '@')
  // A feed that is not saved counts as not pinned. One that is saved but unpinned offers Pin here
  // while the dialog shows it as Saved.
  const isPinned = Boolean(saved?.pinned)
  // The line under the name credits the maker when there is a view and otherwise shows the
  // description. For a required feed the pin is not drawn, and toggleSaved is passed as undefined,
  // which makes the dialog drop its save button. The zero minWidth lets a long name be cut, so it
  // does not push the small chevron out of the row.
  return (
    <Layout.Header.Outer noBottomBorder>
      <Layout.Header.BackButton />
      <Layout.Header.Content align="platform">
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={displayName}
          accessibilityHint={t`Opens the details of this feed`}
          hitSlop={HITSLOP_10}
          onPress={() => about.open()}
          style={({pressed}) => [row, a.align_center, a.gap_sm, pressed && {opacity: 0.6}]}
        >
          <UserAvatar type="algo" size={PICTURE} avatar={info.avatar} />
          <View style={[a.flex_1, {minWidth: 0}]}>
            <View style={[row, a.align_center, a.gap_2xs]}>
              <Text
                emoji
                accessibilityRole="header"
                numberOfLines={1}
                style={[a.flex_shrink, a.text_md, a.font_bold, a.leading_snug]}
              >
                {displayName}
              </Text>
              <More size="xs" fill={atoms.text_contrast_medium.color} />
            </View>
            <Text numberOfLines={1} style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
              {info.view ? t`By ${by}` : info.description.text}
            </Text>
          </View>
        </Pressable>
      </Layout.Header.Content>
      <Layout.Header.Slot>
        {!isRequired && (
          <Button
            testID="pinFeed"
            label={isPinned ? t`Unpin ${displayName}` : t`Pin ${displayName}`}
            size="small"
            shape="round"
            color={isPinned ? 'primary_subtle' : 'primary'}
            disabled={toggles.isBusy}
            onPress={() => requireAuth(toggles.togglePinned)}
          >
            <ButtonIcon icon={isPinned ? Pinned : Pin} />
          </Button>
        )}
      </Layout.Header.Slot>
      <FeedInfoDialog
        control={about}
        info={info}
        isSaved={Boolean(saved)}
        toggleSaved={isRequired ? undefined : toggles.toggleSaved}
        isBusy={toggles.isBusy}
      />
    </Layout.Header.Outer>
  )
}

/** `still` where nothing is on its way. */
export function ProfileFeedHeaderSkeleton({still = false}: {still?: boolean}) {
  // Built from the same header parts as ProfileFeedHeader, so the back button is there before the
  // feed is known and the layout shifts little when the real header comes in. With `still` the
  // grey shapes are left out, because they would promise content after a failure.
  const {bg_contrast_25} = useTheme().atoms
  return (
    <Layout.Header.Outer noBottomBorder>
      <Layout.Header.BackButton />
      <Layout.Header.Content align="platform">
        {!still && <View style={[a.w_full, a.rounded_sm, bg_contrast_25, {height: 40}]} />}
      </Layout.Header.Content>
      <Layout.Header.Slot>
        {!still && <View style={[a.rounded_full, bg_contrast_25, {width: 34, height: 34}]} />}
      </Layout.Header.Slot>
    </Layout.Header.Outer>
  )
}
