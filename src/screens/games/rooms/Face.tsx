import {StyleSheet, View} from 'react-native'
import {GameGlyph} from '@/components/games/marks/GameGlyph'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import type {GameId} from '@/lib/games/hub'
import {G} from '@/lib/games/look/hub'

const SIZE = 44

interface Props {
  avatar?: string
  name?: string
  game?: GameId
  /** Nobody is there: the game stands for itself. */
  isEmpty?: boolean
}

/** Who is there, with the game's own sign at the corner. */
export function Face({avatar, name, game, isEmpty = false}: Props) {
  const {atEnd} = useReading()
  if (isEmpty && game) return <GameGlyph game={game} size={SIZE} />
  return (
    <View>
      <UserAvatar noBorder size={SIZE} avatar={avatar} name={name} />
      {game && (
        <View style={[styles.sign, atEnd(-5)]}>
          <GameGlyph game={game} size={20} />
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  sign: {
    position: 'absolute',
    bottom: -4,
    overflow: 'hidden',
    backgroundColor: '#1B1826',
    borderRadius: 7,
    borderWidth: 2,
    borderColor: G.night,
  },
})
