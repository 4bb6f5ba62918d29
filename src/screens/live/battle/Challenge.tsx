import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {InFront} from '@/components/layer/Layer'
import {AskCard} from '@/components/live/AskCard'
import {LIVE} from '@/components/live/look'
import {Portal} from '@/components/Portal/Portal'
import {useSafeAreaInsets} from '@/platform/safe-area'
import type {BattleAsk} from '@/state/live/battle'
import {ANSWER_MS, type RoomBattle} from '@/state/live/useBattle'

/** Another host asks for a battle, and waits: it lies over whatever sheet or page is open. */
export const Challenge = ({battle: {ask, answer}}: {battle: RoomBattle}) =>
  ask && (
    <Portal>
      <InFront above>
        <Asked key={ask.battleId} ask={ask} onAnswer={answer} />
      </InFront>
    </Portal>
  )

interface Props {
  ask: BattleAsk
  onAnswer: (isYes: boolean) => Promise<void>
}

function Asked({ask, onAnswer}: Props) {
  const {t} = useLingui()
  const {top} = useSafeAreaInsets()
  const [until] = useState(() => Date.now() + ANSWER_MS)
  return (
    <View style={[styles.place, {top: top + 6 + LIVE.HEAD + 10}]}>
      <AskCard
        isSolid
        testID="battleAsk"
        did={ask.fromDid}
        text={name => t`${name} challenges you to a battle`}
        yes={t`Accept`}
        no={t`Not now`}
        until={until}
        onAnswer={onAnswer}
        onLate={() => void onAnswer(false)}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  place: {position: 'absolute', left: LIVE.SIDE, right: LIVE.SIDE, pointerEvents: 'box-none'},
})
