/*
 * Shows a player's face, level, figures, badges and games. GamerProfileView picks one of two
 * sources: Own reads the stats through useGamerStats, Other asks for them by DID. Both bring what
 * they have into the same shape and hand it to Profile, which lays it out without asking for any
 * player data itself. Bar and GameCard draw its parts. The whole page is forced into the dark
 * theme, whatever the app uses.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {Pressable, ScrollView, StyleSheet, View} from 'react-native'
import Animated, {FadeInDown} from 'react-native-reanimated'
import {FramedAvatar} from '@/components/games/cards/FramedAvatar'
import {HubButton, NightGround, Section, useHubBottomPad} from '@/components/games/hub/kit'
import {GameArt} from '@/components/games/marks/GameArt'
import {Trophy_Stroke2_Corner0_Rounded as Trophy} from '@/components/icons/Trophy'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {Error as LoadError} from '@/components/List/Error'
import {Empty} from '@/components/notes/Empty'
import {Text} from '@/components/Text/Text'
import {atoms as a, ThemeProvider} from '@/components/theme'
import {IS_GAMES_APP} from '@/env'
import {OTHER_GAMES} from '@/env/games'
import {cleanError} from '@/lib/errors/texts'
import {badgesOf} from '@/lib/games/badges'
import {GAME_NAME, GAME_ROUTE, GAMES, type GameId} from '@/lib/games/hub'
import {type GamerStats, levelOf, NO_STATS, streak, totalPlays} from '@/lib/games/levels'
import {G, GAME_ACCENT, GR, GS, GT} from '@/lib/games/look/hub'
import {nameOrHandle} from '@/lib/strings/display-names'
import {formatDateDiff} from '@/lib/strings/time-ago'
import {usePlayerQuery} from '@/state/games/queries/players'
import {usePlayerFace, usePurse} from '@/state/games/queries/purse'
import {noteCardPress, useGamerStats} from '@/state/games/stats'
import {useMirvakUserQuery} from '@/state/people/queries/own-users/own-users'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {canOpen} from '@/state/shell/routes/v1'
import {Guest} from '../Guest'
import {CardsLoading} from '../rooms/CardsLoading'
import {Thirds} from '../Thirds'
import {agoOf} from './ago'
import {PlayerActions} from './PlayerActions'
import {StatTile} from './StatTile'
import {useUpdateCheck} from './useUpdateCheck'

/** The games that this edition has. */
const HERE = IS_GAMES_APP && !OTHER_GAMES ? (['sig'] as const) : GAMES

interface Props {
  /** Nobody: one's own profile. */
  did?: string
  /** It stands in a tab, not on a screen of its own. */
  tabbed?: boolean
  /** Above everything else, where it stands on a screen. */
  head?: ReactNode
  /** After the games. */
  children?: ReactNode
}

/** Who a player is, and what they have played. */
export function GamerProfileView({did, tabbed = false, head, children}: Props) {
  const {currentAccount} = useSession()
  // One's own DID, given outright, also counts as own, so a link to oneself shows the same stats
  // as the tab. Past this test did is surely a string, which Other requires. Children and tabbed
  // reach only Own; Other has no use for them.
  const isOwn = !did || did === currentAccount?.did
  return (
    <ThemeProvider theme="dark">
      <View style={styles.page}>
        <NightGround />
        {isOwn ? (
          <Own tabbed={tabbed} head={head}>
            {children}
          </Own>
        ) : (
          <Other did={did} head={head} />
        )}
      </View>
    </ThemeProvider>
  )
}

/** One's own reads what this phone knows: it is right also without a network. */
function Own({tabbed, head, children}: Omit<Props, 'did'>) {
  const {t} = useLingui()
  const {currentAccount} = useSession()
  const {data} = useMirvakUserQuery(currentAccount?.did)
  const {data: purse} = usePurse()
  const stats = useGamerStats()
  // Called in every edition, because hooks can't be conditional, though the button that uses it
  // appears only in the games app and outside a tab.
  const {isChecking, check} = useUpdateCheck()
  // The empty object stands in until the user has loaded, so the name falls back to the session's
  // handle and, with no account, to the word for a guest. The chain uses || and not ??, so an
  // empty display name is passed over too.
  const {displayName, avatar, handle} = data?.user ?? {}
  return (
    <Profile
      name={displayName || handle || currentAccount?.handle || t`Guest`}
      avatar={avatar}
      frame={purse?.equipped?.frame}
      stats={stats}
      level={levelOf(stats)}
      streak={streak(stats)}
      head={head}
      cards={!tabbed}
    >
      {children}
      {IS_GAMES_APP && !tabbed && (
        <View style={styles.update}>
          <HubButton
            testID="checkUpdate"
            tone="ghost"
            label={isChecking ? t`Looking for updates…` : t`Look for updates`}
            disabled={isChecking}
            onPress={check}
          />
        </View>
      )}
    </Profile>
  )
}

/**
 * Shows somebody else from what the queries answer. Without data there are four cases, and their
 * order matters: a guest is shown the Guest view before any error, an error comes before the
 * loading state, and a query that ended with neither data nor error reads as not played yet.
 */
function Other({did, head}: {did: string; head?: ReactNode}) {
  const {t} = useLingui()
  const {hasSession} = useSession()
  const {data, error, isPending, refetch} = usePlayerQuery(did)
  const {data: face} = usePlayerFace(did)
  const told = nameOrHandle(data)
  // Not every backend names its players: the network does.
  const {data: profile} = useProfileQuery({did: data && !told ? did : undefined})
  // Tests data alone, not the error, so a player already loaded stays on screen when a later
  // refetch fails.
  if (!data) {
    return (
      <>
        {head}
        <View style={styles.side}>
          {!hasSession ? (
            <Guest />
          ) : error ? (
            <LoadError message={cleanError(error)} onRetry={refetch} />
          ) : isPending ? (
            <CardsLoading />
          ) : (
            <Empty page icon={Trophy} sentence={t`Not played yet`} />
          )}
        </View>
      </>
    )
  }
  // Each field falls back by itself, so a partial answer still makes complete stats for levelOf,
  // streak and the cards to read.
  const stats: GamerStats = {
    plays: data.plays ?? NO_STATS.plays,
    last: data.last ?? NO_STATS.last,
    days: data.days ?? NO_STATS.days,
  }
  // The profile is asked for only when the player came without a name, so its avatar can help only
  // in that case.
  const avatar = data.avatar ?? data.avatarUrl ?? profile?.avatar
  const name = told ?? nameOrHandle(profile) ?? t`Somebody`
  return (
    <Profile
      name={name}
      avatar={avatar}
      frame={face?.frame}
      stats={stats}
      // Only the player's own phone knows all days.
      level={{...levelOf(stats), ...(data.level && {level: data.level})}}
      hidesBar
      streak={data.streak ?? streak(stats)}
      head={head}
      cards
      actions={<PlayerActions did={did} name={name} avatar={avatar} />}
    />
  )
}

interface ProfileProps {
  name: string
  avatar?: string
  frame?: string
  stats: GamerStats
  /**
   * The number, and the points gained towards the next one out of those needed. Bar divides by
   * need, so it must be above zero.
   */
  level: {level: number; xp: number; need: number}
  /**
   * Set for other players. Their level number may come from the server while xp and need are
   * worked out from the stats at hand, so the bar could contradict the number beside it.
   */
  hidesBar?: boolean
  streak: number
  head?: ReactNode
  actions?: ReactNode
  /**
   * False in a tab, where the caller passes its own lines for the games as children.
   */
  cards: boolean
  children?: ReactNode
}

/**
 * Lays out the page for Own and Other alike; a difference between the two has to come in as a
 * prop. The streak prop is renamed to days, since streak is already the imported function that
 * counts them.
 */
function Profile({
  name,
  avatar,
  frame,
  stats,
  level,
  hidesBar = false,
  streak: days,
  head,
  actions,
  cards,
  children,
}: ProfileProps) {
  const {t, i18n} = useLingui()
  const named = useNamed()
  const {listed, row} = useReading()
  const paddingBottom = useHubBottomPad()
  // Used twice, for the tile and for the badges, so the two can't disagree.
  const total = totalPlays(stats)
  // A string in the reader's number format, shown both under the name and in the last tile.
  const rank = i18n.number(level.level)
  return (
    <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={{paddingBottom}}>
      {head}
      <View style={styles.side}>
        <View style={styles.face}>
          <FramedAvatar avatar={avatar} name={name} frame={frame} size={92} />
          <Text emoji accessibilityRole="header" numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          <Text style={styles.rank}>{t`Level ${rank}`}</Text>
          {!hidesBar && <Bar xp={level.xp} need={level.need} />}
          {actions}
        </View>
        <View style={[row, styles.tiles]}>
          <StatTile value={i18n.number(total)} label={t`Plays`} />
          <StatTile
            value={i18n.number(days)}
            label={t`${plural(days, {one: 'Day in a row', other: 'Days in a row'})}`}
          />
          <StatTile value={rank} label={t`Level`} />
        </View>
        <Section title={t`Badges`} />
        <Thirds>
          {badgesOf(stats, total, days, text => i18n._(text)).map(badge => (
            <View
              key={badge.id}
              accessible
              accessibilityLabel={listed([named(badge.name, badge.sub), badge.on && t`earned`])}
              style={[styles.badge, badge.on && styles.badgeOn]}
            >
              <Text emoji style={[styles.icon, !badge.on && {opacity: 0.3}]}>
                {badge.icon}
              </Text>
              <Text numberOfLines={2} style={[styles.badgeName, !badge.on && {color: G.textQuiet}]}>
                {badge.name}
              </Text>
              <Text numberOfLines={2} style={styles.badgeSub}>
                {badge.sub}
              </Text>
            </View>
          ))}
        </Thirds>
        {cards && <Section title={t`Games`} />}
        {cards &&
          HERE.map((game, index) => (
            <GameCard key={game} game={game} index={index} stats={stats} />
          ))}
        {children}
      </View>
    </ScrollView>
  )
}

/** How far somebody is on the way to the next level. */
function Bar({xp, need}: {xp: number; need: number}) {
  // The fill's width is the share of points in percent: 30 of 120 gives 25%. Screen readers get
  // the raw numbers as the bar's values and the formatted ones in its label; the text below says
  // the same, so it is hidden from them.
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const now = i18n.number(xp)
  const whole = i18n.number(need)
  return (
    <View style={styles.level}>
      <View
        role="progressbar"
        accessibilityLabel={t`${now} of ${whole} points`}
        aria-valuenow={xp}
        aria-valuemax={need}
        style={[row, styles.track]}
      >
        <View style={[styles.done, {width: `${(100 * xp) / need}%`}]} />
      </View>
      <Text aria-hidden style={[styles.points, a.tabular]}>
        {t`${now} of ${whole} points`}
      </Text>
    </View>
  )
}

/**
 * Returns a function and not a text, because the time of the last play is known only where the
 * card is drawn, while the hooks must run beforehand.
 */
function usePlayedAgo() {
  const {t, i18n} = useLingui()
  // Date.now is passed uncalled, so React calls it once, on mount. The time then holds still
  // through later renders: unlike GameLine, a card doesn't count on while it is looked at.
  const [now] = useState(Date.now)
  return (last: number | undefined) => {
    const diff = agoOf(last, now)
    // agoOf gives nothing for a missing or zero time. Otherwise it rounds, so a play 100 minutes
    // ago is worded as two hours.
    if (!diff) return t`Not played yet`
    const ago = formatDateDiff({diff, i18n})
    return t`Played ${ago}`
  }
}

/**
 * Opens a game when pressed, unless canOpen refuses its route, which disables the card. Cards fade
 * in one after another: the delay is 80 ms plus 40 for each card before it, so the third waits
 * 160.
 */
function GameCard({game, index, stats}: {game: GameId; index: number; stats: GamerStats}) {
  const {t, i18n} = useLingui()
  const {listed, row} = useReading()
  const haptics = useHaptics()
  const navigation = useNavigationDeduped()
  const playedAgo = usePlayedAgo()
  // A game absent from the stats counts as 0, and the card then says not played yet. With plays
  // but no time of the last one, that line is left out, since playedAgo would claim the game was
  // never played.
  const count = stats.plays[game] ?? 0
  const name = t(GAME_NAME[game])
  // The count and word in one phrase for the accessibility label; on screen they are two texts,
  // styled apart.
  const plays = t`${plural(count, {one: '# play', other: '# plays'})}`
  return (
    <Animated.View entering={FadeInDown.delay(80 + 40 * index).duration(260)}>
      <Pressable
        testID={`gameCard-${game}`}
        role="button"
        accessibilityLabel={listed([name, plays])}
        disabled={!canOpen(GAME_ROUTE[game])}
        onPress={() => {
          haptics('Light')
          // Noted before the push, so the press is recorded before the game's screen is asked for.
          noteCardPress(game)
          navigation.push(GAME_ROUTE[game])
        }}
        style={({pressed}) => [row, styles.game, pressed && {backgroundColor: G.cardPressed}]}
      >
        <GameArt game={game} size={56} />
        <View style={a.flex_1}>
          <Text numberOfLines={1} style={styles.gameName}>
            {name}
          </Text>
          {/* When somebody last played may not be told. */}
          {(!count || !!stats.last[game]) && (
            <Text numberOfLines={1} style={styles.ago}>
              {playedAgo(stats.last[game])}
            </Text>
          )}
        </View>
        <View style={styles.plays}>
          <Text style={[styles.count, a.tabular, {color: GAME_ACCENT[game]}]}>
            {i18n.number(count)}
          </Text>
          <Text numberOfLines={1} style={styles.word}>
            {t`${plural(count, {one: 'play', other: 'plays'})}`}
          </Text>
        </View>
      </Pressable>
    </Animated.View>
  )
}

/**
 * The track clips its content, which keeps the fill inside the rounded ends. The fixed minimum
 * width of plays keeps the counts of most cards in one column, whether they have one digit or two.
 */
const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: G.night},
  side: {paddingHorizontal: GS.side},
  face: {alignItems: 'center', gap: 4, paddingTop: 8, paddingBottom: GS.section},
  name: {color: G.text, fontSize: GT.title, fontWeight: '700', marginTop: 10, textAlign: 'center'},
  rank: {color: G.gold, fontSize: GT.body, fontWeight: '700', textAlign: 'center'},
  level: {width: 220, gap: 5, marginTop: 6, marginBottom: 8},
  track: {
    height: 8,
    overflow: 'hidden',
    borderRadius: 4,
    backgroundColor: 'rgba(255,255,255,0.12)',
  },
  done: {height: 8, borderRadius: 4, backgroundColor: G.gold},
  points: {color: G.textQuiet, fontSize: GT.small, textAlign: 'center'},
  tiles: {gap: GS.gap},
  badge: {
    flexGrow: 1,
    minHeight: 112,
    alignItems: 'center',
    padding: 10,
    borderRadius: GR.card,
    borderCurve: 'continuous',
    backgroundColor: G.card,
  },
  badgeOn: {backgroundColor: 'rgba(255,176,32,0.14)'},
  icon: {fontSize: 28, lineHeight: 38, textAlign: 'center'},
  badgeName: {color: G.text, fontSize: GT.small, fontWeight: '700', textAlign: 'center'},
  badgeSub: {color: G.textQuiet, fontSize: 12, textAlign: 'center'},
  game: {
    alignItems: 'center',
    gap: 14,
    padding: 12,
    marginBottom: GS.gap,
    borderRadius: GR.card,
    borderCurve: 'continuous',
    backgroundColor: G.card,
  },
  gameName: {color: G.text, fontSize: GT.body + 1, fontWeight: '700'},
  ago: {color: G.textQuiet, fontSize: GT.small},
  plays: {
    minWidth: 58,
    alignItems: 'center',
    paddingVertical: 6,
    paddingHorizontal: 12,
    borderRadius: GR.card,
    borderCurve: 'continuous',
    backgroundColor: G.card,
  },
  count: {fontSize: GT.head, lineHeight: 20, fontWeight: '700', textAlign: 'center'},
  word: {color: G.textQuiet, fontSize: GT.micro + 1, textAlign: 'center'},
  update: {alignItems: 'center', marginTop: GS.section},
})
