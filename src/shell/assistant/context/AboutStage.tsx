/*
 * Ties a question to a chat, in two halves that work on one state from the context hook. The list
 * below picks the chat; the panel above appears once there is a pick and sets how much of it goes
 * along. Both report through the same `choose`, so leaving by the head or by the done button has
 * nothing left to hand over.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {ChoiceChip} from '@/components/controls/ChoiceChip'
import {useIslandPress} from '@/components/island/press'
import {StageHead} from '@/components/island/StageHead'
import {circleTint} from '@/components/island/tint'
import {IslandWholeList} from '@/components/island/WholeList'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {ListState} from '@/shell/messages/inbox/pages/Page'
import {useAskContext} from '@/state/assistant/ask/useAskContext'
import {useInboxData} from '@/state/messages/inbox-island/data'
import {AskContextPicker} from './AskContextPicker'

/** Picks the conversation that a question is about, and how much of it goes along. */
export function AboutStage({footSpace, onBack}: {footSpace: number; onBack: () => void}) {
  const {t} = useLingui()
  const {chats} = useInboxData()
  // `chosen` is the amount in force. It marks the chip with the same `n`, and above 0 it brings up
  // the done button.
  const {picked, choose, choices, chosen, lines} = useAskContext()
  const press = useIslandPress()
  const row = useRow()
  // The panel itself says that a chat has nothing to read, but only after its lines have loaded
  // and no choices came of them; a load that is running or has failed is left to the `ListState`
  // next to it. The spacer of `footSpace` scrolls with the list, so the last chat can be moved up
  // by that much.
  return (
    <View style={a.flex_1}>
      <StageHead title={t`Ask about a chat`} onBack={onBack} />
      {picked && (
        <View style={[styles.choices, row]}>
          {choices.map(({n, label}) => (
            <CountChoice
              key={n}
              label={label}
              isChosen={n === chosen}
              onPress={() => choose(picked, n)}
            />
          ))}
          {lines.isSuccess && !choices.length && (
            <Text style={a.text_sm}>{t`There is nothing to read in it yet.`}</Text>
          )}
          <ListState
            isPending={lines.isLoading}
            isError={lines.isError}
            retry={() => void lines.refetch()}
            count={1}
            failed={t`Its messages could not be loaded.`}
            empty=""
          />
          {chosen > 0 && (
            <Button label={t`Done`} size="small" color="primary" {...press(onBack)}>
              <ButtonText>{t`Done`}</ButtonText>
            </Button>
          )}
        </View>
      )}
      <IslandWholeList contentContainerStyle={styles.list}>
        <ListState
          {...chats}
          count={chats.rows.length}
          failed={t`Some chats could not be loaded.`}
          empty={t`The people who write to you appear here.`}
        />
        <AskContextPicker chats={chats.rows} picked={picked} onPick={choose} />
        <View style={{height: footSpace}} />
      </IslandWholeList>
    </View>
  )
}

interface CountProps {
  label: string
  isChosen: boolean
  onPress: () => void
}

/**
 * One amount on offer. It holds no state: the tap goes up to `choose`, and the mark comes back
 * down as `isChosen`.
 */
function CountChoice({label, isChosen, onPress}: CountProps) {
  const theme = useTheme()
  const press = useIslandPress()
  return (
    <ChoiceChip
      role="radio"
      aria-checked={isChosen}
      accessibilityLabel={label}
      name={label}
      isChosen={isChosen}
      rest={{backgroundColor: circleTint(theme)}}
      {...press(onPress)}
    />
  )
}

const styles = StyleSheet.create({
  list: {paddingHorizontal: 18, paddingBottom: 24},
  choices: {flexWrap: 'wrap', alignItems: 'center', gap: 8, padding: 18, paddingTop: 4},
})
