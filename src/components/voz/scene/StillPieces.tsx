/*
 * Draws one position of a match without any motion. The resting spots found from stage and state
 * are joined with the kind of piece each side plays, put in order of depth, and drawn as a shadow
 * with the piece over it.
 */
import {Image} from 'expo-image'
import {StyleSheet, View} from 'react-native'
import type {SigState} from '@/lib/voz/engine/types'
import {PIECE_CM, pieceFoot} from '@/lib/voz/look/pieces'
import type {SigPieces} from '@/lib/voz/seats/table'
import {restSpots} from '@/lib/voz/stage/spots'
import type {SigStage} from '@/lib/voz/stage/types'
import {pieceArt, pieceShadowArt} from '../art'

interface Props {
  stage: SigStage
  state: SigState
  /** The pieces of each side. */
  kinds: readonly [SigPieces, SigPieces]
}

/** A match as a picture: its pieces stand where they stood, and nothing can be touched. */
export function StillPieces({stage, state, kinds}: Props) {
  const spots = restSpots(stage, state)
  // Sorted by y, so a piece nearer the lower edge is drawn later and covers those behind it. The
  // id settles ties, which keeps the order the same from one drawing to the next.
  const pieces = state.pieces
    .flatMap(({id, team}) => {
      const spot = spots.get(id)
      // A piece without a resting spot is left out.
      return spot ? [{id, kind: kinds[team], ...spot}] : []
    })
    .sort((one, other) => one.y - other.y || one.id - other.id)
  return (
    <View style={styles.layer}>
      {pieces.map(({id, kind, x, y, cm}) => {
        // A kind without a scale of its own counts as 1. The shadow reaches further right than
        // left: at size 40 it goes from x - 17 to x + 23, and 7.5 above and below the spot.
        const size = PIECE_CM * cm * (stage.pieceScale?.[kind] ?? 1)
        // In fractions of the size: the picture is shifted so that this point, not its corner,
        // lies on the spot.
        const foot = pieceFoot(kind, stage.board)
        return (
          <View key={id} style={styles.layer}>
            <Image
              source={pieceShadowArt}
              transition={null}
              style={[
                styles.piece,
                {left: x - 0.425 * size, top: y - 0.1875 * size, width: size, height: 0.375 * size},
              ]}
            />
            <Image
              source={pieceArt[kind]}
              contentFit="fill"
              transition={null}
              style={[
                styles.piece,
                {left: x - foot.x * size, top: y - foot.y * size, width: size, height: size},
              ]}
            />
          </View>
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  layer: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
  piece: {position: 'absolute'},
})
