/*
 * Shows the view figures of the last 30 days and the latest visitors, each leading to a profile.
 * Figures and visitors come from one query, whose state decides what stands below the figures:
 * visitors, an empty note, a loader or an error with a retry. The figures are also handed to a
 * landing source under a key that goes along when the full screen is opened, while the header and
 * the list share a fade style of that landing.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import Animated from 'react-native-reanimated'
import {Button, ButtonText} from '@/components/Button/Button'
import {Eye_Stroke2_Corner0_Rounded as Eye} from '@/components/icons/Eye'
import {Trending2_Stroke2_Corner2_Rounded as Trending} from '@/components/icons/Trending2'
import {LandingSource, useLandingFadeStyle} from '@/components/island/landing/source'
import {useIslandPress} from '@/components/island/press'
import {IslandWholeList} from '@/components/island/WholeList'
import {useRow} from '@/components/kit/row'
import {Loader} from '@/components/Loader/Loader'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import type {ProfileViewer} from '@/lib/studio/api/analytics'
import {SeenInTurn, ViewsFigures} from '@/screens/people/ProfileViewers/ViewsFigures'
import {useProfileViewersFlat} from '@/state/people/queries/profile-views'
import {VIEWS_LANDING} from '@/state/shell/islands/landing'
import {openFromIsland} from '@/state/shell/islands/open-from-island'
import {IslandRow} from './IslandRow'

/** The latest; all others stand on their own screen. */
const MOST_SHOWN = 12

/** Who looked at one's profile lately, and how many did. */
export function SpineProfileViewsIsland() {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const row = useRow()
  // Put on the header and on all that lies below the figures, but not on the figures themselves,
  // which belong to the landing source.
  const rest = useLandingFadeStyle()
  const {data, viewers, error, refetch} = useProfileViewersFlat('30d')
  const press = useIslandPress()
  const seeAll = () => openFromIsland('profile', 'ProfileViewers', undefined, VIEWS_LANDING)
  // Built once and used twice, as the content of the landing source and as what it lands with, so
  // both show the same numbers. Before the first page arrives the spread adds no props, and the
  // figures have to stand without them.
  const figures = <ViewsFigures {...data?.pages[0]} />

  // The order of the checks matters. Visitors come first, so a failed refetch does not wipe a list
  // that is already there. Data without visitors means that nobody came, and only without data is
  // it a question of waiting or failure: no error yet gives the loader, an error gives its text
  // and the retry.
  const state = () => {
    if (viewers.length) {
      return viewers
        .slice(0, MOST_SHOWN)
        .map(viewer => <Visitor key={viewer.viewerDid} viewer={viewer} />)
    }
    if (data) {
      return (
        <View style={[a.align_center, a.gap_md, a.p_2xl]}>
          <Trending size="xl" style={atoms.text_contrast_medium} />
          <Text style={[a.text_md, a.leading_snug, a.text_center, atoms.text_contrast_medium]}>
            {t`Nobody has come by lately. Anybody who does will appear here.`}
          </Text>
        </View>
      )
    }
    if (!error) return <Loader size="xl" style={[a.self_center, a.my_2xl]} />
    return (
      <View style={[a.align_center, a.gap_lg, a.p_2xl]}>
        <Text style={[a.text_md, a.text_center, atoms.text_contrast_medium]}>
          {cleanError(error)}
        </Text>
        <Button
          label={t`Try again`}
          size="small"
          color="secondary"
          {...press(() => void refetch())}
        >
          <ButtonText>{t`Try again`}</ButtonText>
        </Button>
      </View>
    )
  }
  return (
    <IslandWholeList contentContainerStyle={styles.page}>
      <Animated.View style={[row, a.align_center, a.gap_md, styles.head, rest]}>
        <Eye size="lg" style={atoms.text} />
        <Text
          accessibilityRole="header"
          numberOfLines={2}
          style={[a.flex_1, a.text_xl, a.font_bold, a.leading_tight]}
        >
          {t`Who looked at your profile`}
        </Text>
        <Button label={t`See all`} size="small" color="secondary" {...press(seeAll)}>
          <ButtonText>{t`See all`}</ButtonText>
        </Button>
      </Animated.View>
      <LandingSource landingKey={VIEWS_LANDING} landing={figures}>
        <View style={styles.figures}>{figures}</View>
      </LandingSource>
      <Animated.View style={rest}>
        <View style={[styles.divider, {backgroundColor: palette.contrast_100}]} />
        {state()}
        <SeenInTurn />
      </Animated.View>
    </IslandWholeList>
  )
}

/**
 * Opens the profile by DID, which works for a viewer without a handle, too.
 */
function Visitor({viewer}: {viewer: ProfileViewer}) {
  const {t} = useLingui()
  const {viewerDid, displayName, handle, avatarUrl} = viewer
  // Uses || and not ??, so that a name left empty after sanitizing is passed over as well. With no
  // display name the handle is shown, and with neither the row says “Somebody”; the avatar gets
  // the same name.
  const name = sanitizeDisplayName(displayName) || (handle && displayHandle(handle)) || t`Somebody`
  return (
    <IslandRow
      face={<UserAvatar size={32} avatar={avatarUrl} name={name} />}
      label={name}
      hint={t`Opens the profile`}
      onPress={() => openFromIsland('profile', 'Profile', {name: viewerDid})}
    />
  )
}

/**
 * The figures have less padding at the sides than the header, 6 against 18.
 */
const styles = StyleSheet.create({
  page: {paddingTop: 18, paddingBottom: 10},
  head: {paddingHorizontal: 18, paddingBottom: 14},
  figures: {paddingHorizontal: 6, paddingBottom: 14},
  divider: {height: StyleSheet.hairlineWidth, marginHorizontal: 18, marginBottom: 6},
})
