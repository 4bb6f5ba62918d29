/*
 * Draws the bar of tabs at the bottom edge, with a badge on the tabs where something waits. It
 * keeps no choice of its own: the current tab comes in from outside and a tap goes out through a
 * callback. Which tabs there are depends on whether there is a world, which takes the place of two
 * plain tabs.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {type GamesTab, TAB_BAR_H} from '@/components/games/hub/tabs'
import {Globe_Stroke2_Corner0_Rounded as World} from '@/components/icons/Globe'
import {Message_Stroke2_Corner0_Rounded as Inbox} from '@/components/icons/Message'
import {Moon_Stroke2_Corner0_Rounded as Moon} from '@/components/icons/Moon'
import {Person_Stroke2_Corner0_Rounded as Person} from '@/components/icons/Person'
import {useReading} from '@/components/kit/reading'
import {MOST_SCALE} from '@/components/kit/tokens'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {G} from '@/lib/games/look/hub'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useBadges} from '@/state/games/useBadges'
import {useHaptics} from '@/state/preferences/useHaptics'
import {PadIcon} from './PadIcon'

/**
 * The pad takes its size as a number where the other icons take a named one. It is drawn two
 * larger than this, at 26.
 */
const GLYPH = 24

interface Props {
  tab: GamesTab
  world: boolean
  onTab: (tab: GamesTab) => void
}

export function TabBar({tab, world, onTab}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  // The inset is added to the height and taken off again as padding, so the tabs keep the same
  // room on every device. With an inset of 34 the bar grows by 34 and its content stays above that
  // strip.
  const {bottom} = useSafeAreaInsets()
  const badges = useBadges()
  const colorOf = (id: GamesTab) => (id === tab ? G.text : G.textQuiet)
  // What every tab shares, so that the highlight and the tap can't disagree about the id.
  const props = (id: GamesTab) => ({id, isCurrent: id === tab, onPress: () => onTab(id)})
  // The count for tonight moves to the world's tab when there is one, since the tab for tonight
  // isn't drawn then.
  return (
    <View
      role="tablist"
      style={[row, styles.bar, {height: TAB_BAR_H + bottom, paddingBottom: bottom}]}
    >
      {world ? (
        <Tab {...props('world')} label={t`World`} count={badges.tonight}>
          <World size="lg" fill={colorOf('world')} />
        </Tab>
      ) : (
        <>
          <Tab {...props('tonight')} label={t`Tonight`} count={badges.tonight}>
            <Moon size="lg" fill={colorOf('tonight')} />
          </Tab>
          <Tab {...props('games')} label={t`Games`}>
            <PadIcon size={GLYPH + 2} color={colorOf('games')} />
          </Tab>
        </>
      )}
      <Tab {...props('inbox')} label={t`Messages`} count={badges.inbox}>
        <Inbox size="lg" fill={colorOf('inbox')} />
      </Tab>
      <Tab {...props('me')} label={t`You`}>
        <Person size="lg" fill={colorOf('me')} />
      </Tab>
    </View>
  )
}

/**
 * A tab without a count is treated as having zero, and then shows no badge.
 */
interface TabProps {
  id: GamesTab
  label: string
  isCurrent: boolean
  count?: number
  onPress: () => void
  children: ReactNode
}

/**
 * The highest number the badge writes out; above it a plus sign keeps the badge narrow.
 */
const MOST = 9

function Tab({id, label, isCurrent, count = 0, onPress, children}: TabProps) {
  const {t, i18n} = useLingui()
  const {atEnd} = useReading()
  const haptics = useHaptics()
  // The badge is cut short but the spoken label is not: with 12 waiting one sees 9+ and hears 12
  // new. With exactly 9 both say 9.
  const waiting = i18n.number(count)
  return (
    <Press
      sink={0.9}
      testID={`gamesTab-${id}`}
      role="tab"
      aria-selected={isCurrent}
      accessibilityLabel={count ? t`${label}, ${waiting} new` : label}
      onPress={() => {
        // The tap is felt first, also on the tab that is already current, as nothing here holds
        // back a second press.
        haptics('Light')
        onPress()
      }}
      style={styles.tab}
    >
      <View>
        {children}
        {count > 0 && (
          <View style={[styles.badge, atEnd(-10)]}>
            <Text allowFontScaling={false} style={styles.count}>
              {count > MOST ? `${i18n.number(MOST)}+` : waiting}
            </Text>
          </View>
        )}
      </View>
      <Text
        numberOfLines={1}
        maxFontSizeMultiplier={MOST_SCALE}
        style={[styles.label, {color: isCurrent ? G.text : G.textQuiet}]}
      >
        {label}
      </Text>
    </Press>
  )
}

/**
 * The bar lies over the pages and takes no room from them, so each page must leave space at its
 * own bottom. A badge is at least as wide as it is high, with a radius of half that, so a single
 * digit sits in a circle.
 */
const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    backgroundColor: G.nightRaised,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: G.line,
  },
  tab: {flex: 1, alignItems: 'center', justifyContent: 'center', gap: 3},
  label: {fontSize: 11, fontWeight: '600'},
  badge: {
    position: 'absolute',
    top: -5,
    minWidth: 18,
    height: 18,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 9,
    backgroundColor: G.live,
  },
  count: {color: G.text, fontSize: 11, lineHeight: 14, fontWeight: '700'},
})
