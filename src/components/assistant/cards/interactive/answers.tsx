import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {asWritten, isRecord} from '@/base/values'
import {SEMANTIC} from '@/components/assistant/tokens'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {AnswerCard} from '@/lib/assistant/cards/card'

import {dismissCard, runAction, useIsHeld, useOutcome} from '@/state/assistant/cards/run'
import {DiffLines} from './DiffLines'
import {Finished} from './Finished'
import {ActionButton, Actions, CardShell, CardText, CardTitle, Hairline, Part} from './kit'

interface Props {
  card: AnswerCard
}

/** Yes or no to one thing. */
export function InteractiveConfirmCard({card}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const state = useOutcome(card)
  const isHeld = useIsHeld(card)
  if (state === 'dismissed') return null
  if (state === 'done') return <Finished />
  const isRunning = state === 'running'
  const title = asWritten(card.title)
  const message = asWritten(card.message)
  return (
    <CardShell borderColor={`${SEMANTIC.warning}25`}>
      <View style={[row, a.align_center, a.gap_md, a.px_lg, a.py_md]}>
        <Text emoji aria-hidden style={a.text_xl}>
          {asWritten(card.icon) || '⚠'}
        </Text>
        <View style={a.flex_1}>
          <CardTitle>{title}</CardTitle>
        </View>
      </View>
      <Hairline />
      <Part>
        {!!message && <CardText>{message}</CardText>}
        <Actions>
          <ActionButton
            label={t`Confirm`}
            loading={isRunning}
            onPress={() => void runAction(card, asWritten(card.mutation), {}, t`Done.`)}
          />
          <ActionButton
            variant="secondary"
            label={t`Cancel`}
            hint={isHeld ? undefined : t`Nothing is done`}
            disabled={isRunning}
            onPress={() => dismissCard(card)}
          />
        </Actions>
      </Part>
    </CardShell>
  )
}

/** What the assistant would change, as it is and as it would be. */
export function ProposalCard({card}: Props) {
  const {t} = useLingui()
  const state = useOutcome(card)
  const isHeld = useIsHeld(card)
  const title = asWritten(card.title)
  const summary = asWritten(card.summary)
  if (state === 'dismissed') return null
  if (state === 'done') return <Finished about={title} />
  const isRunning = state === 'running'
  const args = isRecord(card.args) ? card.args : {}
  return (
    <CardShell>
      <Part>
        <CardTitle>{title}</CardTitle>
        {!!summary && <CardText>{summary}</CardText>}
        <DiffLines diff={card.diff} />
        <Actions>
          <ActionButton
            label={t`Do it`}
            loading={isRunning}
            onPress={() => void runAction(card, asWritten(card.mutation), args, t`Done.`)}
          />
          <ActionButton
            variant="secondary"
            label={t`Not now`}
            hint={isHeld ? undefined : t`Nothing is done`}
            disabled={isRunning}
            onPress={() => dismissCard(card)}
          />
        </Actions>
      </Part>
    </CardShell>
  )
}
