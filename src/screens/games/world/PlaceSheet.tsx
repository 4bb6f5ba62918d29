import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {LinearGradient} from 'expo-linear-gradient'
import {StyleSheet, View} from 'react-native'
import {gameCards} from '@/components/games/art'
import {HubButton} from '@/components/games/hub/kit'
import {useGameWords} from '@/components/games/hub/words'
import {GameArt} from '@/components/games/marks/GameArt'
import {useReading} from '@/components/kit/reading'
import {
  SHEET,
  SheetGroup,
  SheetHead,
  SheetRow,
  SheetScroll,
  SheetSectionTitle,
} from '@/components/MirvakSheet'
import {useStakeWords} from '@/components/mariass/stakes/useStakeWords'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {GAME_NAME, isGame} from '@/lib/games/hub'
import {G, GT} from '@/lib/games/look/hub'
import {gameAt, placeById} from '@/lib/games/places'
import {inReadingOrder} from '@/lib/strings/reading-order'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import {useTickEveryMinute} from '@/state/device/tick'
import {useIsLiveOver} from '@/state/games/useIsLiveOver'
import type {Door, Verb, WorldAction} from '@/state/games/world-actions'
import {AwayButton} from '../rooms/AwayButton'
import {gameOfInvite} from '../rooms/InviteRow'
import {farPlaces, isFar} from './pictures'

interface Props {
  door: Door
  placeName: string
  onAction: (action: WorldAction) => void
}

/** What there is to do at a place, and who waits there. */
export function PlaceSheet({door, placeName, onAction}: Props) {
  const {t} = useLingui()
  const note = useNote(door.id)
  const labelOf = useLabels()
  const stakeWords = useStakeWords()
  const {waiting, choices} = door
  return (
    <SheetScroll fit head={<SheetHead title={placeName} />}>
      <PlacePicture id={door.id} />
      {!!note && <Text style={styles.note}>{note}</Text>}
      {waiting.length > 0 && (
        <>
          <SheetSectionTitle title={t`Waiting for you`} />
          <View style={styles.waiting}>
            {waiting.map(action => (
              <WaitingRow key={keyOf(action)} action={action} onAction={onAction} />
            ))}
          </View>
          <SheetSectionTitle title={t`What you can do here`} />
        </>
      )}
      <SheetGroup>
        {choices.map(action => (
          <SheetRow
            key={keyOf(action)}
            testID={`world-${action.to}`}
            label={labelOf(action)}
            note={stakeWords(stakeOf(action))}
            onPress={() => onAction(action)}
          />
        ))}
      </SheetGroup>
      {!choices.length && !waiting.length && (
        <Text style={styles.note}>{t`It is quiet here right now.`}</Text>
      )}
    </SheetScroll>
  )
}

const stakeOf = (action: WorldAction) =>
  action.to === 'room' && action.room.kind === 'table' ? action.room.table.stake : undefined

const keyOf = (action: WorldAction) =>
  action.to === 'invite' ? action.invite.id : action.to === 'room' ? action.room.key : action.to

function useNote(id: string) {
  const {t} = useLingui()
  const {inLine} = useReading()
  const wordsOf = useGameWords()
  const game = gameAt(id, new Map())
  if (game) {
    const {line, who} = wordsOf(game)
    return inLine(line, who)
  }
  return placeById(id)?.kind === 'fire'
    ? t`Anybody looking for company can sit down here.`
    : undefined
}

function useVerbs(): Record<Verb, string> {
  const {t} = useLingui()
  return {
    play: t({message: 'Play', context: 'A game'}),
    sit: t`Sit down with friends`,
    enter: t`Go in with friends`,
    join: t`Join`,
    watch: t`Watch`,
    tea: t`Have tea`,
  }
}

function useLabels() {
  const {t} = useLingui()
  const verbs = useVerbs()
  const others: Partial<Record<WorldAction['to'], string>> = {
    sigOpenRoom: t`Open a table for everybody`,
    friends: t`Ask friends to play`,
    store: t`Games shop`,
    leaderboard: t`Leaderboard`,
    profile: t`Your page`,
  }
  return ({verb, to}: WorldAction) => (verb ? verbs[verb] : (others[to] ?? ''))
}

/** The game that is played there, or the place itself. */
function PlacePicture({id}: {id: string}) {
  const game = gameAt(id, new Map())
  const kind = placeById(id)?.kind ?? ''
  const source = game ? gameCards[game] : kind === 'well' ? gameCards.drellin : undefined
  if (!source && !isFar(kind)) return null
  return (
    <View style={styles.picture}>
      <Image
        source={source ?? (isFar(kind) ? farPlaces[kind] : undefined)}
        contentFit="cover"
        contentPosition={source ? {top: '18%'} : 'center'}
        style={StyleSheet.absoluteFill}
      />
      <LinearGradient
        colors={['rgba(6,6,12,0)', 'rgba(6,6,12,0.35)']}
        style={StyleSheet.absoluteFill}
      />
    </View>
  )
}

interface InviteLineProps {
  action: Extract<WorldAction, {to: 'invite'}>
  onAction: Props['onAction']
}

function InviteLine({action, onAction}: InviteLineProps) {
  const {t} = useLingui()
  const {row, inLine} = useReading()
  const timeAgo = useGetTimeAgo()
  const now = useTickEveryMinute()
  const {id, from, at} = action.invite
  const game = gameOfInvite(action.invite)
  const isOver = useIsLiveOver(action.invite)
  const name = from.name || t`Somebody`
  const played = game && t(GAME_NAME[game])
  const invites = played ? t`invites you to play ${played}` : t`invites you to watch`
  const what = isOver ? t`The live is over` : invites
  return (
    <View style={[row, styles.row]}>
      <UserAvatar noBorder size={44} avatar={from.avatar} name={name} />
      <Words title={name} line={inLine(what, timeAgo(at, now))} />
      {!isOver && (
        <HubButton small testID={`join-${id}`} label={t`Join`} onPress={() => onAction(action)} />
      )}
      <AwayButton
        silent
        label={t`Not now`}
        testID={`dismiss-${id}`}
        onPress={() => onAction({to: 'dismissInvite', id})}
      />
    </View>
  )
}

function WaitingRow({action, onAction}: {action: WorldAction; onAction: Props['onAction']}) {
  const {t} = useLingui()
  const {row, inLine} = useReading()
  const timeAgo = useGetTimeAgo()
  const now = useTickEveryMinute()
  if (action.to === 'invite') return <InviteLine action={action} onAction={onAction} />
  if (action.to !== 'resume' || !isGame(action.recent.game)) return null
  const {game, label, at} = action.recent
  const name = t(GAME_NAME[game])
  return (
    <View style={[row, styles.row]}>
      <GameArt game={game} size={44} />
      <Words title={name} line={inLine(label && inReadingOrder(label), timeAgo(at, now))} />
      <HubButton
        small
        testID="resumeGame"
        label={t`Resume`}
        hint={t`Continue with ${name}`}
        onPress={() => onAction(action)}
      />
      <AwayButton
        silent
        label={t`Remove this match`}
        testID="dismissResume"
        onPress={() => onAction({to: 'dismissResume'})}
      />
    </View>
  )
}

const Words = ({title, line}: {title: string; line: string}) => (
  <View style={a.flex_1}>
    <Text emoji numberOfLines={1} style={styles.title}>
      {title}
    </Text>
    <Text numberOfLines={3} style={styles.line}>
      {line}
    </Text>
  </View>
)

const styles = StyleSheet.create({
  picture: {
    height: 168,
    marginHorizontal: SHEET.SIDE,
    marginTop: 6,
    marginBottom: 10,
    overflow: 'hidden',
    borderRadius: 18,
    borderCurve: 'continuous',
    backgroundColor: '#272040',
  },
  note: {
    paddingHorizontal: SHEET.SIDE,
    paddingTop: 4,
    paddingBottom: 12,
    color: G.textSoft,
    fontSize: GT.body,
    lineHeight: 21,
  },
  waiting: {gap: 14, paddingHorizontal: SHEET.SIDE, paddingVertical: 6},
  row: {alignItems: 'center', gap: 12},
  title: {color: G.text, fontSize: GT.body + 1, fontWeight: '700'},
  line: {color: G.textSoft, fontSize: GT.small},
})
