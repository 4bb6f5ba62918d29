/*
 * Draws an undealt board under a dark veil, for the time before a match. The caller brings the
 * stage, and may add the two faces and either a way to start or a note to read. It keeps no state
 * of its own: it goes when the caller stops rendering it, and fades out as it does.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import type {SigStage} from '@/lib/voz/stage/types'
import {Plain} from '../kit/parts'
import {HouseMark} from '../marks/marks'
import {PersonFace} from '../people/PersonFace'
import {Backdrop} from '../scene/Backdrop'

/** Who plays in a live: its host, and whoever sits across. */
export const TWO_SEATS = [{team: 0}, {team: 1}] as const

/**
 * The fields are spread straight into PersonFace, so a field added here reaches that component
 * too.
 */
interface WaitingFace {
  name: string
  avatar: string | null
}

interface Props {
  stage: SigStage
  /** Who will play, when that is known; null is the house. */
  faces?: readonly [WaitingFace, WaitingFace | null]
  /** For whoever can't begin. */
  note?: string
  /**
   * The start button takes the place of the note, so a note passed along with this isn't shown.
   * With neither, the veil holds at most the faces.
   */
  onStart?: () => void
}

/** The board before anything is dealt. */
export function Waiting({stage, faces, note, onStart}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  return (
    <Animated.View
      testID="sigWaitingDeal"
      entering={FadeIn.duration(200)}
      exiting={FadeOut.duration(200)}
      style={StyleSheet.absoluteFill}
    >
      <Backdrop holes={stage.holes} stage={stage} />
      <View style={styles.veil}>
        {faces && (
          <View style={[row, styles.faces]}>
            <Face face={faces[0]} />
            <Text aria-hidden style={styles.between}>
              ·
            </Text>
            <Face face={faces[1]} />
          </View>
        )}
        {onStart ? (
          <Plain
            strong
            testID="liveSigStart"
            label={t`Start the game`}
            hint={t`The match begins for everybody who watches`}
            onPress={onStart}
          />
        ) : (
          !!note && (
            <Text accessibilityLiveRegion="polite" style={styles.note}>
              {note}
            </Text>
          )
        )}
      </View>
    </Animated.View>
  )
}

/**
 * Null is drawn as the house mark on a disc as large as a portrait, so both names sit at the same
 * height. A long name is cut to one line within the column of 110.
 */
function Face({face}: {face: WaitingFace | null}) {
  const {t} = useLingui()
  return (
    <View style={styles.face}>
      {face ? (
        <PersonFace {...face} size={FACE} />
      ) : (
        <View style={styles.house}>
          <HouseMark size={26} color={S.gold} />
        </View>
      )}
      <Text numberOfLines={1} style={styles.name}>
        {face ? face.name : t`The house`}
      </Text>
    </View>
  )
}

/**
 * It must stay above the styles, which read it while the module loads. Face reads it only when it
 * renders, so that use may stand higher up.
 */
const FACE = 52

/**
 * The veil comes after the backdrop and fills the same box, so it lies on top, and its 0.55 alpha
 * lets the board show through.
 */
const styles = StyleSheet.create({
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 18,
    padding: 20,
    backgroundColor: 'rgba(27,21,18,0.55)',
  },
  faces: {alignItems: 'center', gap: 14},
  between: {color: S.textSoft, fontSize: SFONT.title},
  face: {width: 110, alignItems: 'center', gap: 6},
  house: {
    width: FACE,
    height: FACE,
    borderRadius: scap(FACE),
    backgroundColor: S.duskDeep,
    alignItems: 'center',
    justifyContent: 'center',
  },
  name: {color: S.text, fontSize: SFONT.mid, fontWeight: '700', textAlign: 'center'},
  note: {color: S.text, fontSize: SFONT.base, fontWeight: '600', textAlign: 'center'},
})
