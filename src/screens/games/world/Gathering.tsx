import {StyleSheet, View} from 'react-native'
import {GameGlyph} from '@/components/games/marks/GameGlyph'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {faceOfRoom} from '@/lib/games/api/rooms'
import {G, GAME_ACCENT} from '@/lib/games/look/hub'
import {gameOfRoom, type OpenRoomEntry} from '@/lib/games/open-rooms'

const FACE = 40

function faceOf(entry: OpenRoomEntry): {name?: string; avatar?: string} | undefined {
  if (entry.kind === 'room') return faceOfRoom(entry.room)
  if (entry.kind === 'table')
    return entry.table.seats.find(({person}) => person)?.person ?? undefined
  const {broadcasterName, broadcasterHandle, broadcasterAvatar} = entry.live
  return {name: broadcasterName || broadcasterHandle, avatar: broadcasterAvatar}
}

/** People who sit together at the fire: whoever began it, and what they play. */
export function Gathering({entry}: {entry: OpenRoomEntry}) {
  const {atEnd} = useReading()
  const game = gameOfRoom(entry)
  const face = faceOf(entry)
  const ring = entry.kind === 'live' ? G.live : GAME_ACCENT[game]
  if (!face) return <GameGlyph game={game} size={FACE} />
  return (
    <View style={[styles.ring, {borderColor: ring}]}>
      <UserAvatar noBorder size={FACE} avatar={face.avatar} name={face.name} />
      <View style={[styles.game, atEnd(-7)]}>
        <GameGlyph game={game} size={19} />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  ring: {marginBottom: 6, padding: 2, borderWidth: 2, borderRadius: FACE},
  game: {position: 'absolute', bottom: -5, borderRadius: 6, backgroundColor: '#1C1734'},
})
