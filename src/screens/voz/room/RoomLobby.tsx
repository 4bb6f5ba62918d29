import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {Plain} from '@/components/voz/kit/parts'
import {Backdrop} from '@/components/voz/scene/Backdrop'
import type {GameRoom} from '@/lib/games/api/rooms'
import {WEB_HOST} from '@/lib/links/hosts'
import {shareUrl} from '@/lib/links/share'
import {isolated} from '@/lib/strings/text'
import {SIG_SIDE_MAX} from '@/lib/voz/engine/errors'
import type {Team} from '@/lib/voz/engine/types'
import {peopleIn} from '@/lib/voz/hosted/people'
import {splitSides} from '@/lib/voz/hosted/sides'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import {tableKinds} from '@/lib/voz/table/kinds'
import {sayName} from '@/lib/voz/table/say-name'
import {PIECE_WORDS} from '@/lib/voz/words/pieces'
import type {GameRoomHook} from '@/state/games/rooms/useGameRoom'
import {useHaptics} from '@/state/preferences/useHaptics'
import {catchSecondTap} from '@/state/shell/layers'
import {useNoticed} from '@/state/shell/noticed'
import type {Lobby} from '@/state/voz/hosted/wire'
import {useSigWorld} from '@/state/voz/world'
import {LOBBY_INK} from '../lobby/ink'
import {Watchers} from '../table/faces/Watchers'
import {CodePill} from '../table/waiting/CodePill'
import {EmptySeat, SeatRow} from '../table/waiting/rows'
import {Side, Sides, WaitingCard, WaitingWords} from '../table/waiting/WaitingCard'
import {LobbyButton} from './LobbyButton'
import {openPerson} from './open-person'
import type {RoomTalk} from './useRoomTalk'

interface Props extends Lobby {
  hook: GameRoomHook
  room: GameRoom
  talk: RoomTalk
  onSit: (side: Team) => void
  /** Only the host gives seats to the house, … */
  onHouse?: (side: Team, by: 1 | -1) => void
  /** … and begins, once both sides have somebody. */
  onStart?: () => void
}

/** Before the match: who plays on which side. */
export function RoomLobby(props: Props) {
  const {hook, room, talk, house, pieces, onSit, onHouse, onStart} = props
  const {me} = hook
  const {t, i18n} = useLingui()
  const {row, inLine, listed} = useReading()
  const haptics = useHaptics()
  const world = useSigWorld()
  const people = peopleIn(room)
  const sides = splitSides(people)
  const standing = people.filter(({team, away}) => team === null && !away)
  const others = listed(
    people.map(({did, name, team}) => did !== me && team !== null && sayName(name ?? '')),
  )
  useNoticed(others ? t`At the table: ${others}` : t`Nobody else is at the table`)
  const ownSide = people.find(({did}) => did === me)?.team
  // Where one sat down, one's own name stands now: a second tap is not meant for it.
  useEffect(() => {
    if (ownSide !== undefined) catchSecondTap()
  }, [ownSide])
  const kinds = tableKinds(pieces)
  const host = room.people.find(({did}) => did === room.host)
  const hostName = sayName(host?.name ?? '')
  const owner = isolated(hostName)
  const isHost = room.host === me

  const sideOf = (team: Team) => {
    const sitting = sides[team]
    const isHere = sitting.some(({did}) => did === me)
    const taken = sitting.length + house[team]
    return (
      <Side
        key={team}
        testID={`sigRoomSide-${team}`}
        name={i18n._(PIECE_WORDS[team === 0 ? kinds.pieces : kinds.theirs])}
      >
        {sitting.map(person => {
          const {did, away} = person
          return (
            <View key={did} style={away && {opacity: 0.5}}>
              <SeatRow
                person={person}
                isMe={did === me}
                mic={talk.micOf(did)}
                burst={undefined}
                onPress={() => openPerson(hook, person)}
              />
            </View>
          )
        })}
        {Array.from({length: house[team]}, (_, at) => (
          <HouseRow
            key={at}
            onRemove={
              onHouse &&
              (() => {
                haptics('Light')
                onHouse(team, -1)
              })
            }
          />
        ))}
        {!isHere && sitting.length < SIG_SIDE_MAX && <EmptySeat onSit={() => onSit(team)} />}
        {onHouse && taken < SIG_SIDE_MAX && (
          <View style={[row, styles.more]}>
            <View style={styles.add}>
              <LobbyButton
                quiet
                small
                ink={LOBBY_INK}
                testID={`sigRoomHouse-${team}`}
                label={t`Add a house player`}
                hint={t`It plays for this side`}
                onPress={() => onHouse(team, 1)}
              />
            </View>
          </View>
        )}
      </Side>
    )
  }

  const title = isHost ? t`Your room` : hostName ? inLine(t`${owner}’s room`) : t`Game room`
  return (
    <>
      <Backdrop holes={12} world={world} />
      <WaitingCard
        testID="sigRoomLobby"
        title={
          <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
            {title}
          </Text>
        }
        tools={
          <>
            <CodePill code={room.code} />
            <LobbyButton
              quiet
              ink={LOBBY_INK}
              testID="sigRoomShare"
              label={t`Invite`}
              hint={t`Sends the link to this room`}
              onPress={() => void shareUrl(`https://${WEB_HOST}/games/room/${room.code}`, title)}
            />
          </>
        }
        foot={
          isHost ? (
            <Plain
              strong
              testID="sigRoomStart"
              label={t`Start`}
              hint={onStart ? undefined : t`Each side needs a player`}
              disabled={!onStart}
              onPress={() => onStart?.()}
            />
          ) : (
            <WaitingWords>
              {hostName ? inLine(t`${owner} starts the game`) : t`The host starts the game`}
            </WaitingWords>
          )
        }
      >
        <Sides>{sideOf}</Sides>
        <View style={row}>
          <Watchers people={standing} onPerson={person => openPerson(hook, person)} />
        </View>
      </WaitingCard>
    </>
  )
}

/** A player of the house. Its host sends it away with a touch. */
function HouseRow({onRemove}: {onRemove?: () => void}) {
  const {t} = useLingui()
  const {row, textStart} = useReading()
  const name = t`House player`
  const content = (
    <>
      <View aria-hidden style={styles.dot}>
        <Text allowFontScaling={false} style={styles.star}>
          ✦
        </Text>
      </View>
      <Text numberOfLines={1} style={[textStart, styles.name]}>
        {name}
      </Text>
      {onRemove && (
        <Text aria-hidden allowFontScaling={false} style={styles.cross}>
          ✕
        </Text>
      )}
    </>
  )
  if (!onRemove) return <View style={[row, styles.row]}>{content}</View>
  return (
    <Pressable
      testID="sigRoomHousePlayer"
      role="button"
      accessibilityLabel={name}
      accessibilityHint={t`Takes it off this side`}
      hitSlop={{top: 3, bottom: 3}}
      onPress={onRemove}
      style={({pressed}) => [row, styles.row, pressed && {opacity: 0.6}]}
    >
      {content}
    </Pressable>
  )
}

const DOT = 26

const styles = StyleSheet.create({
  title: {flexShrink: 1, color: S.goldBright, fontSize: SFONT.title, fontWeight: '800'},
  row: {minHeight: 38, alignItems: 'center', gap: 10},
  dot: {
    width: DOT,
    height: DOT,
    borderRadius: scap(DOT),
    backgroundColor: S.chip,
    alignItems: 'center',
    justifyContent: 'center',
  },
  star: {color: S.gold, fontSize: SFONT.small},
  name: {flex: 1, color: S.text, fontSize: SFONT.base, fontWeight: '700'},
  cross: {color: S.textSoft, fontSize: SFONT.small, paddingHorizontal: 6},
  more: {paddingVertical: 4},
  /** Large letters stay in their own column. */
  add: {flexShrink: 1},
})
