import {StyleSheet, View} from 'react-native'
import {Prompt} from '@/components/voz/board/Prompt'
import {S, SRADIUS} from '@/lib/voz/look/look'
import {PROMPT_H} from '@/lib/voz/stage/measures'
import {makeStage} from '@/lib/voz/stage/stage'

const stage = makeStage(640, 360, 12, [{team: 0}, {team: 1}], {
  top: 0,
  bottom: 0,
  left: 47,
  right: 47,
})
const {x, y, w} = stage.promptRoom!
const PAD = 18

/** A prompt where the smallest phone has it. One that is cut there is logged as an error. */
export const OnSand = ({text}: {text: string}) => (
  <View testID="gallery-voz-prompt" style={styles.sand}>
    <View style={styles.stage}>
      <Prompt stage={stage} text={text} />
    </View>
  </View>
)

const styles = StyleSheet.create({
  sand: {
    width: w,
    height: PROMPT_H + PAD + 4,
    overflow: 'hidden',
    backgroundColor: S.sand,
    borderRadius: SRADIUS.chip,
  },
  stage: {position: 'absolute', left: -x, top: PAD - y, width: stage.w, height: stage.h},
})
