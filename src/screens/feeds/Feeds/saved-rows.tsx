/*
 * Draws the rows for saved feeds: the Following timeline, a custom feed or list that links to its
 * page, and the placeholder shown while they load. FeedOrFollowing chooses by the type of the
 * saved feed, and each row is laid out by the same Frame. Only SavedFeed reacts to touch, through
 * the state its link hands down.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import * as FeedCard from '@/components/feeds/card/FeedCard'
import {FilterTimeline_Stroke2_Corner0_Rounded as Timeline} from '@/components/icons/FilterTimeline'
import {useReading} from '@/components/kit/reading'
import * as ListCard from '@/components/lists/ListCard'
import {RowChevron} from '@/components/studio-kit/RowChevron'
import {atoms as a, useTheme} from '@/components/theme'
import type {SavedFeedSource} from '@/state/feeds/queries/source/saved'

/**
 * Shared by the timeline picture, the avatars and the placeholder, so that titles line up from row
 * to row.
 */
const PICTURE = 28

export const FeedOrFollowing = ({savedFeed}: {savedFeed: SavedFeedSource}) =>
  savedFeed.type === 'timeline' ? <FollowingFeed /> : <SavedFeed savedFeed={savedFeed} />

/**
 * The touched background comes last in the style list because later entries win; when isTouched is
 * false, React Native skips the entry.
 */
function Frame({isTouched = false, children}: {isTouched?: boolean; children: ReactNode}) {
  const {atoms} = useTheme()
  const {row} = useReading()
  return (
    <View
      style={[
        row,
        a.w_full,
        a.align_center,
        a.gap_md,
        a.px_lg,
        a.py_md,
        {borderBottomWidth: StyleSheet.hairlineWidth},
        atoms.border_contrast_low,
        isTouched && atoms.bg_contrast_25,
      ]}
    >
      {children}
    </View>
  )
}

/** It has no page of its own: Home shows it where it is pinned. */
export function FollowingFeed() {
  const {t} = useLingui()
  const {palette} = useTheme()
  return (
    <Frame>
      <View
        style={[
          a.align_center,
          a.justify_center,
          {width: PICTURE, height: PICTURE, borderRadius: 3, backgroundColor: palette.primary_500},
        ]}
      >
        <Timeline size={18} fill={palette.white} />
      </View>
      <FeedCard.TitleAndByline
        title={t({message: 'Following', context: 'The people one follows'})}
      />
    </Frame>
  )
}

/**
 * The timeline is excluded by type, which is why the view is read here without a check.
 * FeedOrFollowing sorts the timeline out beforehand.
 */
export function SavedFeed({savedFeed}: {savedFeed: Exclude<SavedFeedSource, {type: 'timeline'}>}) {
  const {view, type} = savedFeed
  const name = type === 'feed' ? savedFeed.view.displayName : savedFeed.view.name
  // A function and not an element: the link calls it with its hovered and pressed state, and Frame
  // colours the row by it.
  const row = ({hovered, pressed}: {hovered: boolean; pressed: boolean}) => (
    <Frame isTouched={hovered || pressed}>
      <FeedCard.Avatar type={type === 'feed' ? 'algo' : 'list'} src={view.avatar} size={PICTURE} />
      <FeedCard.TitleAndByline title={name} />
      <RowChevron />
    </Frame>
  )
  const testID = `saved-feed-${name}`
  // Feeds and lists have views of different shapes, so each goes to its own link. Testing
  // savedFeed.type narrows the view to the shape that link takes.
  return savedFeed.type === 'feed' ? (
    <FeedCard.Link testID={testID} view={savedFeed.view}>
      {row}
    </FeedCard.Link>
  ) : (
    <ListCard.Link testID={testID} view={savedFeed.view}>
      {row}
    </ListCard.Link>
  )
}

export const SavedFeedPlaceholder = () => (
  <Frame>
    <FeedCard.AvatarPlaceholder size={PICTURE} />
    <FeedCard.TitleAndBylinePlaceholder />
  </Frame>
)
