/*
 * Draws one visitor as a row with picture, name, handle, time since the last visit and number of
 * views. The handle decides whether the row leads anywhere: with one it is a button that opens the
 * profile, without one it is disabled and has no button role.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {TimeElapsed} from '@/components/controls/TimeElapsed'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {CARD, COCKPIT_TYPE, SPACE, surfaceColors} from '@/components/studio/cockpit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {nameOrHandle} from '@/lib/strings/display-names'
import type {ProfileViewer} from '@/lib/studio/api/analytics'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** Somebody who came by: who, how long ago and how often. */
export function ViewerRow({viewer}: {viewer: ProfileViewer}) {
  const {t} = useLingui()
  const colors = surfaceColors(useTheme())
  const {row, textStart} = useReading()
  const navigation = useNavigationDeduped()
  const {handle, avatarUrl, lastViewed, totalViews} = viewer
  // Can be empty when the viewer has neither name nor handle. The row then shows "Somebody" and is
  // labelled "Viewer".
  const name = nameOrHandle(viewer)
  const primary = [COCKPIT_TYPE.title, {color: colors.textPrimary}]
  // Used for both the elapsed time and the word under the count, so a change here alters both.
  const tertiary = [COCKPIT_TYPE.label, {color: colors.textTertiary, marginTop: 2}]
  // The margin is smaller than the card's by exactly the padding, so the content starts at the
  // card's margin while the pressed background reaches further out. The time is left out if the
  // date is missing or cannot be parsed. The word for the views is put in capitals only after
  // translation and plural are settled: 1 becomes VIEW, 0 and 2 become VIEWS. The minimum width of
  // 0 lets a long name shrink and be cut off instead of pushing out the count.
  return (
    <Pressable
      testID={`viewer-${viewer.viewerDid}`}
      accessibilityRole={handle ? 'button' : undefined}
      accessibilityLabel={name || 'Viewer'}
      accessibilityHint={t`Opens the profile`}
      disabled={!handle}
      onPress={() => handle && navigation.push('Profile', {name: handle})}
      style={({pressed}) => [
        row,
        a.align_center,
        {
          gap: SPACE.md,
          padding: SPACE.md,
          marginHorizontal: CARD.mx - SPACE.md,
          borderRadius: CARD.r,
          backgroundColor: pressed ? colors.bgSecondary : 'transparent',
        },
      ]}
    >
      <UserAvatar type="user" size={38} avatar={avatarUrl} name={name} />
      <View style={[a.flex_1, {minWidth: 0}]}>
        <Text emoji numberOfLines={1} style={[primary, textStart]}>
          {name || t`Somebody`}
        </Text>
        {!!handle && (
          <Text
            numberOfLines={1}
            style={[COCKPIT_TYPE.body, textStart, {color: colors.textSecondary}]}
          >
            @{handle}
          </Text>
        )}
        {!!lastViewed && !Number.isNaN(Date.parse(lastViewed)) && (
          <TimeElapsed timestamp={lastViewed}>
            {({timeElapsed}) => <Text style={[tertiary, textStart]}>{timeElapsed}</Text>}
          </TimeElapsed>
        )}
      </View>
      <View style={a.align_center}>
        <Text style={[primary, a.tabular]}>{totalViews}</Text>
        <Text style={tertiary}>
          {t`${plural(totalViews, {one: 'view', other: 'views'})}`.toLocaleUpperCase()}
        </Text>
      </View>
    </Pressable>
  )
}
