import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {FlatList, Pressable, StyleSheet, View} from 'react-native'
import {ChipIcon} from '@/components/games/cards/ChipIcon'
import {NightGround, useHubBottomPad} from '@/components/games/hub/kit'
import {Trophy_Stroke2_Corner0_Rounded as Trophy} from '@/components/icons/Trophy'
import {useReading} from '@/components/kit/reading'
import {Error as LoadError} from '@/components/List/Error'
import {Empty} from '@/components/notes/Empty'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {IS_GAMES_APP} from '@/env'
import {cleanError} from '@/lib/errors/texts'
import type {LeaderboardRow} from '@/lib/games/api/players'
import {chipsShort, G, GR, GS, GT} from '@/lib/games/look/hub'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {useLeaderboardQuery} from '@/state/games/queries/players'
import {useCurrentAccountProfile} from '@/state/people/useCurrentAccountProfile'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {BackHead} from '../BackHead'
import {CardsLoading} from '../rooms/CardsLoading'

type Board = 'xp' | 'chips'

const MEDALS = ['#FFD25E', '#C9D3DF', '#D89A63']

/** Who leads. One's own place is always in sight. */
export function Leaderboard({onBack}: {onBack: () => void}) {
  const {t} = useLingui()
  const [board, setBoard] = useState<Board>('xp')
  const {data, error, isPending, refetch} = useLeaderboardQuery(board)
  const paddingBottom = useHubBottomPad()
  const me = useSession().currentAccount?.did
  const rows = data?.rows ?? []
  const isAmong = rows.some(({did}) => did === me)
  return (
    <View style={styles.page}>
      <NightGround />
      <BackHead title={t`Leaderboard`} onBack={onBack} />
      {IS_GAMES_APP && <Boards board={board} onBoard={setBoard} />}
      <FlatList
        key={board}
        data={rows}
        keyExtractor={({did}) => did}
        contentContainerStyle={[styles.list, {paddingBottom}]}
        renderItem={({item}) => <Line row={item} board={board} isMe={item.did === me} />}
        ListEmptyComponent={
          isPending ? (
            <CardsLoading count={8} />
          ) : error ? (
            <LoadError message={cleanError(error)} onRetry={refetch} />
          ) : (
            <Empty page icon={Trophy} sentence={t`Nobody has played yet. Be the first.`} />
          )
        }
      />
      {data?.me && !isAmong && <Mine board={board} {...data.me} />}
    </View>
  )
}

function Boards({board, onBoard}: {board: Board; onBoard: (board: Board) => void}) {
  const {t} = useLingui()
  const {row} = useReading()
  const haptics = useHaptics()
  const names = {xp: t`Points`, chips: t`Chips`}
  return (
    <View role="tablist" style={[row, styles.boards]}>
      {(['xp', 'chips'] as const).map(one => (
        <Pressable
          key={one}
          testID={`board-${one}`}
          role="tab"
          aria-selected={one === board}
          accessibilityLabel={names[one]}
          onPress={() => {
            haptics('Light')
            onBoard(one)
          }}
          style={[styles.board, one === board && styles.boardOn]}
        >
          <Text style={[styles.boardWord, one === board && {color: G.night}]}>{names[one]}</Text>
        </Pressable>
      ))}
    </View>
  )
}

function Mine({rank, score, board}: {rank: number; score: number; board: Board}) {
  const profile = useCurrentAccountProfile()
  const {currentAccount} = useSession()
  const paddingBottom = useHubBottomPad()
  const row = {
    rank,
    score,
    did: currentAccount?.did ?? '',
    displayName: profile?.displayName,
    avatar: profile?.avatar,
  }
  return (
    <View testID="myPlace" style={[styles.mine, {paddingBottom}]}>
      <Line isMe row={row} board={board} />
    </View>
  )
}

function Line({row: place, board, isMe}: {row: LeaderboardRow; board: Board; isMe: boolean}) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const navigation = useNavigationDeduped()
  const {rank, did, displayName, avatar, score} = place
  const name = sanitizeDisplayName(displayName) || t`Somebody`
  const count = i18n.number(score)
  const position = i18n.number(rank)
  const points =
    board === 'chips'
      ? t`${plural(score, {one: '# chip', other: '# chips'})}`
      : t`${plural(score, {one: '# point', other: '# points'})}`
  return (
    <Pressable
      role="button"
      accessibilityLabel={t`Place ${position}: ${name}, ${points}`}
      onPress={() => navigation.push('GamerProfile', isMe ? undefined : {did})}
      style={({pressed}) => [row, styles.line, isMe && styles.me, pressed && {opacity: 0.7}]}
    >
      <Text style={[styles.rank, a.tabular, {color: MEDALS[rank - 1] ?? G.textQuiet}]}>
        {position}
      </Text>
      <UserAvatar noBorder size={40} avatar={avatar} name={name} />
      <Text emoji numberOfLines={1} style={styles.name}>
        {name}
      </Text>
      {board === 'chips' && <ChipIcon size={16} />}
      <Text numberOfLines={1} style={[styles.score, a.tabular]}>
        {board === 'chips' ? chipsShort(score, i18n.locale) : count}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: G.night},
  boards: {gap: 6, paddingHorizontal: GS.side, paddingBottom: 10},
  board: {
    height: 36,
    paddingHorizontal: 18,
    borderRadius: GR.pill,
    justifyContent: 'center',
    backgroundColor: G.card,
  },
  boardOn: {backgroundColor: G.text},
  boardWord: {color: G.text, fontSize: 14, fontWeight: '700'},
  list: {paddingHorizontal: GS.side},
  line: {
    alignItems: 'center',
    gap: 12,
    minHeight: 60,
    paddingHorizontal: 10,
    borderRadius: GR.chip,
  },
  me: {backgroundColor: 'rgba(255,176,32,0.16)'},
  rank: {minWidth: 28, fontSize: GT.body, fontWeight: '700', textAlign: 'center'},
  name: {flex: 1, color: G.text, fontSize: GT.body, fontWeight: '600'},
  score: {color: G.text, fontSize: GT.body, fontWeight: '700'},
  mine: {
    paddingTop: 8,
    paddingHorizontal: GS.side,
    backgroundColor: G.nightRaised,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: G.line,
  },
})
