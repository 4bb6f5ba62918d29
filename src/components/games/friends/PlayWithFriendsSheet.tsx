/*
 * Leads through two pages in one sheet: first a game, then the people to play it with. The chosen
 * game is the state that decides which page is seen, and a game given by the caller skips the
 * first page. The people page keeps the search and the picks to itself, and hands them up only
 * when the button is pressed. The sheet neither starts the game nor closes itself; both are left
 * to the caller through `onSend` and `onClose`.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native'
import {useGameWords} from '@/components/games/hub/words'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {useReading} from '@/components/kit/reading'
import {Error as LoadError} from '@/components/List/Error'
import {
  MirvakSheet,
  SHEET,
  SheetButton,
  SheetHead,
  SheetScroll,
  useSheetHead,
  useSheetInk,
} from '@/components/MirvakSheet'
import {Empty} from '@/components/notes/Empty'
import {SearchInput} from '@/components/people/PeopleSearchInput'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {type InvitablePerson, useInvitable} from '@/components/people/useInvitable'
import {ListBody} from '@/components/scroll-body/ListBody'
import {Loading} from '@/components/studio-kit/Loading'
import {RowChevron} from '@/components/studio-kit/RowChevron'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {GAMES, type GameId} from '@/lib/games/hub'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useSearchState} from '@/state/messages/queries/search'
import {useHaptics} from '@/state/preferences/useHaptics'
import {GameMark} from '../marks/GameMark'

/**
 * The hint in `PersonRow` spells this number out in words, so the two must change together.
 */
const MOST_PEOPLE = 3
/**
 * Share of the window's height at which the sheet rests on the people page: 688 in a window 800
 * high.
 */
const TALL = 0.86

/**
 * The part of a picked person that leaves the sheet. `convoId` may be missing, so the receiver has
 * to cope with people who have none.
 */
interface Friend {
  did: string
  convoId?: string
}

interface Props {
  open: boolean
  initialGame?: GameId
  gameName: (game: GameId) => string
  onClose: () => void
  onSend: (game: GameId, people: Friend[]) => void
}

/** Asks for a game and for up to three people to play it with. Each opening begins anew. */
export function PlayWithFriendsSheet({open, initialGame, gameName, onClose, onSend}: Props) {
  const {t} = useLingui()
  const {height} = useWindowDimensions()
  const [wasOpen, setWasOpen] = useState(false)
  const [game, setGame] = useState<GameId>()
  const [opening, setOpening] = useState(0)
  // State is set during render, not in an effect, so a reopened sheet does not first paint the
  // game of last time. `wasOpen` has to follow `open` here, or the condition would stay true and
  // render without end. Closing leaves `game` as it is, so the page does not change while the
  // sheet goes away.
  if (open !== wasOpen) {
    setWasOpen(open)
    if (open) {
      setGame(initialGame)
      // Serves as the key of the people page. A new number mounts that page afresh, which drops
      // the old picks and the old search even when the same game is opened twice.
      setOpening(opening + 1)
    }
  }
  // The way back exists only for a game chosen in the sheet; with `initialGame` there was no first
  // page to return to. Going back unmounts the people page, so its picks are lost. Without a game
  // `rest` is undefined.
  return (
    <MirvakSheet
      open={open}
      onClose={onClose}
      onBack={game && !initialGame ? () => setGame(undefined) : undefined}
      label={t`Play with friends`}
      hint={t`Choose a game and who plays it with you`}
      testID="gamesFriendsSheet"
      rest={game && TALL * height}
      tone="dusk"
    >
      {game ? (
        <PeoplePage
          key={opening}
          game={game}
          title={gameName(game)}
          onSend={people => onSend(game, people)}
        />
      ) : (
        <GamePage gameName={gameName} onPick={setGame} />
      )}
    </MirvakSheet>
  )
}

interface GamePageProps {
  gameName: Props['gameName']
  onPick: (game: GameId) => void
}

/**
 * Has no state of its own: a tap hands the game up through `onPick`, and the sheet then swaps this
 * page for the people.
 */
function GamePage({gameName, onPick}: GamePageProps) {
  const {t} = useLingui()
  const {row} = useReading()
  const {ink, quiet} = useSheetInk()
  const haptics = useHaptics()
  const wordsOf = useGameWords()
  return (
    <SheetScroll fit head={<SheetHead title={t`Play with friends`} />}>
      <Text style={[styles.note, {color: quiet}]}>{t`What do you want to play?`}</Text>
      {GAMES.map(game => {
        const name = gameName(game)
        return (
          <Pressable
            key={game}
            testID={`gamesFriendsGame-${game}`}
            role="button"
            accessibilityLabel={name}
            accessibilityHint={t`Choose who plays ${name} with you`}
            onPress={() => {
              haptics('Light')
              onPick(game)
            }}
            style={({pressed}) => [row, styles.row, pressed && {opacity: 0.5}]}
          >
            <GameMark game={game} size={44} />
            <View style={a.flex_1}>
              <Text style={[styles.name, {color: ink}]}>{name}</Text>
              <Text style={[a.text_sm, {color: quiet}]}>{wordsOf(game).line}</Text>
            </View>
            <RowChevron />
          </Pressable>
        )
      })}
    </SheetScroll>
  )
}

interface PeoplePageProps {
  game: GameId
  title: string
  onSend: (people: Friend[]) => void
}

/**
 * Rows come from the search, picks from local state, and the list joins both. Picked people whom
 * the search did not return go on top, and the others keep their place, so nobody stands there
 * twice: with A and B picked and rows B and C, the list reads A, B, C.
 */
function PeoplePage({game, title, onSend}: PeoplePageProps) {
  const {t, i18n} = useLingui()
  const {bottom} = useSafeAreaInsets()
  const {quiet} = useSheetInk()
  const {query, debouncedQuery, setQuery} = useSearchState()
  // The live query decides whether there is a search at all, and the debounced one what is looked
  // for. Emptying the field, or leaving only spaces, thus brings back the plain list at once
  // instead of after the delay.
  const text = query.trim() ? debouncedQuery : ''
  const {rows, isPending, error, refetch, loadMore} = useInvitable(text)
  const [picked, setPicked] = useState<readonly InvitablePerson[]>([])
  const isFull = picked.length >= MOST_PEOPLE
  useSheetHead(title)
  const toggle = (person: InvitablePerson) =>
    setPicked(now => {
      // People are compared by `did`, since a later result may carry the same person as another
      // object. If the filter took somebody out, the tap was on a picked person and the shorter
      // list is the answer.
      const others = now.filter(({did}) => did !== person.did)
      if (others.length < now.length) return others
      // The limit is checked again on the newest list, because `isFull` dates from the last render
      // and two quick taps could both come before the next one. At three, the same list is
      // returned and nothing changes.
      return now.length < MOST_PEOPLE ? [...now, person] : now
    })
  // Who was picked stays in sight, whatever is looked for next.
  const shown = [...picked.filter(({did}) => !rows.some(row => row.did === did)), ...rows]
  const count = i18n.number(picked.length)
  // Its table stands in a live.
  const isLive = game === 'ronda'
  // Only seen with at least one pick; before that the button is disabled and asks to choose
  // somebody.
  const invite = isLive ? t`Invite ${count} and go live` : t`Invite ${count} and play`
  // An empty result means two things: a search without a match, or no search and nobody to offer.
  const nobody = text ? t`Nobody found for “${text}”` : t`Follow people to find them here.`
  // An error takes the page only when there are no rows. If loading more fails later, the people
  // already found stay in the list and can still be picked.
  return (
    <View style={[a.flex_1, {paddingTop: SHEET.HEAD_H}]}>
      <View style={styles.search}>
        <SearchInput testID="gamesFriendsSearch" value={query} onChange={setQuery} />
      </View>
      {isPending ? (
        <View style={[a.flex_1, {paddingHorizontal: SHEET.SIDE}]}>
          <Loading rows={7} leading="face" />
        </View>
      ) : error && !rows.length ? (
        <View style={a.flex_1}>
          <LoadError message={cleanError(error)} onRetry={() => void refetch()} />
        </View>
      ) : (
        <ListBody
          data={shown}
          extraData={picked}
          keyExtractor={({key}) => key}
          keyboardDismissMode="on-drag"
          keyboardShouldPersistTaps="handled"
          onEndReachedThreshold={2}
          onEndReached={loadMore}
          // Also below those who were picked before.
          ListFooterComponent={rows.length ? undefined : <Empty sentence={nobody} />}
          renderItem={({item}) => {
            // Looked up by `did` for each row, so somebody picked in an earlier search is ticked
            // when a new one finds them again.
            const isPicked = picked.some(({did}) => did === item.did)
            return (
              <PersonRow
                person={item}
                isPicked={isPicked}
                isFull={isFull}
                onPress={() => toggle(item)}
              />
            )
          }}
        />
      )}
      <View style={[styles.foot, {paddingBottom: bottom + 12}]}>
        {isLive && (
          <Text style={[styles.live, {color: quiet}]}>
            {t`${title} with friends is a live: everybody can watch, and hears you.`}
          </Text>
        )}
        <SheetButton
          tone="strong"
          testID="gamesFriendsSend"
          label={picked.length ? invite : t`Choose who plays`}
          disabled={!picked.length}
          onPress={() => onSend(picked.map(({did, convoId}) => ({did, convoId})))}
        />
      </View>
    </View>
  )
}

interface PersonRowProps {
  person: InvitablePerson
  isPicked: boolean
  isFull: boolean
  onPress: () => void
}

function PersonRow({person, isPicked, isFull, onPress}: PersonRowProps) {
  const {t} = useLingui()
  const {row} = useReading()
  const {ink, on, rule} = useSheetInk()
  const haptics = useHaptics()
  // With three picked, only the others are locked. Picked rows stay pressable, as that is the way
  // to free a place.
  const isOut = isFull && !isPicked
  // The order matters: a picked person gets the hint for removal even when the list is full.
  const hint = isPicked
    ? t`Plays without them`
    : isOut
      ? t`Three at most: remove somebody first`
      : t`Asks them to play`
  return (
    <Pressable
      testID={`gamesFriendsPerson-${person.did}`}
      role="checkbox"
      aria-checked={isPicked}
      accessibilityLabel={person.name}
      accessibilityHint={hint}
      accessibilityState={{checked: isPicked, disabled: isOut}}
      disabled={isOut}
      onPress={() => {
        haptics('Light')
        onPress()
      }}
      style={({pressed}) => [row, styles.row, pressed && {opacity: 0.5}, isOut && {opacity: 0.4}]}
    >
      <UserAvatar noBorder size={40} avatar={person.avatar} name={person.name} />
      <Text emoji numberOfLines={1} style={[a.flex_1, styles.name, {color: ink}]}>
        {person.name}
      </Text>
      <View
        style={[
          styles.box,
          {borderColor: rule},
          isPicked && {borderColor: on, backgroundColor: on},
        ]}
      >
        {isPicked && <Check size="xs" fill="#FFFFFF" />}
      </View>
    </Pressable>
  )
}

/**
 * `row` serves the games and the people alike. It sets a least height, not a fixed one, so rows
 * can grow with larger text.
 */
const styles = StyleSheet.create({
  live: {paddingHorizontal: SHEET.SIDE, paddingBottom: 8, fontSize: 14, textAlign: 'center'},
  note: {paddingHorizontal: SHEET.SIDE, paddingBottom: 8, fontSize: 15},
  search: {paddingHorizontal: SHEET.SIDE, paddingBottom: 8},
  row: {
    minHeight: 60,
    alignItems: 'center',
    gap: 14,
    paddingHorizontal: SHEET.SIDE,
    paddingVertical: 8,
  },
  name: {fontSize: SHEET.TEXT, lineHeight: SHEET.TEXT_LINE, fontWeight: '500'},
  box: {
    width: 24,
    height: 24,
    borderRadius: 12,
    borderWidth: 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  foot: {paddingHorizontal: SHEET.SIDE, paddingTop: 8},
})
