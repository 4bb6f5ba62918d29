/*
 * Draws a small chip that says how many pieces come free, or nothing at all. The count is the
 * banked frees plus those that freesWaiting lists; numbersRoom, redoufTargets and waitingPlace
 * then settle whether there is room and where. It keeps no state of its own: each render works the
 * answer out again from stage and state.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {StyleSheet} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {redoufTargets} from '@/lib/voz/engine/frees'
import type {SigState} from '@/lib/voz/engine/types'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import {numbersRoom} from '@/lib/voz/stage/numbers-room'
import {countChipBox, waitingPlace} from '@/lib/voz/stage/throw/beside'
import {bundleBox} from '@/lib/voz/stage/throw/bundle'
import type {SigStage} from '@/lib/voz/stage/types'
import {freesWaiting} from '@/lib/voz/words/frees'

/**
 * Serves both as the height asked of waitingPlace and as the height of the chip, so the two cannot
 * drift apart.
 */
const TALL = 22

/** The pieces that this turn's throws have earned, and that come free when it ends. */
export function Frees({stage, state}: {stage: SigStage; state: SigState}) {
  const {t, i18n} = useLingui()
  const {rtl} = useReading()
  // The sum starts from the bank: with 1 banked and waiting entries of 1 and 2 it gives 4, and
  // with no entries it still shows the 1.
  const count = freesWaiting(state).reduce((sum, {frees}) => sum + frees, state.bankedFrees)
  if (count === 0) return null
  const pieces = i18n.number(count)
  const {x, w} = bundleBox(stage)
  // The numbers may have the ground where reading begins, and the redouf has the other end.
  const {overSticks} = numbersRoom(stage, rtl)
  if (overSticks && redoufTargets(state, state.turn).length > 0) return null
  // The sticks in the hand share the line.
  const next = {left: x, right: stage.w - x - w}
  // The second argument turns round when either flag is set alone: left to right it is false, with
  // overSticks true, and with both flags false again.
  const place = waitingPlace(stage, rtl !== overSticks, next, countChipBox(stage), TALL)
  if (!place) return null
  return (
    <Animated.View
      entering={FadeIn.duration(160)}
      exiting={FadeOut.duration(120)}
      style={[styles.chip, place]}
    >
      <Text testID="sigFrees" allowFontScaling={false} numberOfLines={1} style={styles.words}>
        {t`${plural(count, {one: `${pieces} piece comes free`, other: `${pieces} pieces come free`})}`}
      </Text>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  chip: {
    position: 'absolute',
    height: TALL,
    justifyContent: 'center',
    pointerEvents: 'none',
    paddingHorizontal: 10,
    borderRadius: scap(TALL),
    backgroundColor: S.glassDeep,
  },
  words: {color: S.goldBright, fontSize: SFONT.small, lineHeight: 16, fontWeight: '700'},
})
