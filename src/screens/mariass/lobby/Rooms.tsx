import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {StyleSheet, TextInput, View} from 'react-native'
import {PlayNow} from '@/components/games/card-table/lobby/PlayNow'
import {LobbyPage, LobbyTitle} from '@/components/games/card-table/lobby/pieces'
import {useAnnounced} from '@/components/kit/announced'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {StakePicker} from '@/components/mariass/stakes/StakePicker'
import {Text} from '@/components/Text/Text'
import {cap, FONT, RADIUS, T} from '@/lib/games/look/table'
import type {TableOpening} from '@/lib/mariass/match/opening'
import type {MariassRules} from '@/lib/mariass/types'
import {useStakesOn} from '@/state/games/looks'
import {getSettings, rulesFrom} from '@/state/mariass/settings'

export type RoomsTab = 'quick' | 'code' | 'new'

const CODE_MAX = 8
const CODE_MIN = 4

/** A table of one's own rules. */
export const newTable = (isPrivate: boolean, name: string): TableOpening => ({
  kind: 'create',
  private: isPrivate,
  name,
  rules: rulesFrom(getSettings()),
})

interface Props {
  initialTab: RoomsTab
  /** What a table of the player's is called. */
  name: string
  /** It was typed, and no table has it. */
  wrongCode?: string
  onBack: () => void
  onOpen: (opening: TableOpening) => void
}

/** The ways to an online table. */
export function RoomsPage({initialTab, name, wrongCode = '', onBack, onOpen}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const stakesOn = useStakesOn()
  const [tab, setTab] = useState(initialTab)
  const [mode, setMode] = useState<MariassRules['mode']>(() => getSettings().mode)
  const [stake, setStake] = useState(0)
  const [code, setCode] = useState(wrongCode)
  const [isPrivate, setPrivate] = useState(true)
  const tabs = [
    ['quick', t`Quick game`],
    ['code', t`By code`],
    ['new', t`New table`],
  ] as const
  const isWrong = !!code && code === wrongCode
  const mistake =
    tab === 'code' && isWrong && t`No table has this code. Check it, or ask for it again.`
  useAnnounced(mistake)
  const isCode = code.length >= CODE_MIN && !isWrong
  const picker = stakesOn && (
    <>
      <LobbyTitle>{t`Stake`}</LobbyTitle>
      <StakePicker value={stake} onChange={setStake} />
    </>
  )
  return (
    <LobbyPage testID="mariassRooms" onClose={onBack}>
      <View role="tablist" style={[row, styles.tabs]}>
        {tabs.map(([key, label]) => (
          <Press
            key={key}
            testID={`mariassTab-${key}`}
            role="tab"
            aria-selected={key === tab}
            accessibilityLabel={label}
            onPress={() => setTab(key)}
            style={[styles.tab, key === tab && {backgroundColor: T.gold}]}
          >
            <Text
              numberOfLines={1}
              maxFontSizeMultiplier={1.2}
              style={[styles.tabWord, key === tab && {color: T.ink}]}
            >
              {label}
            </Text>
          </Press>
        ))}
      </View>
      {tab === 'quick' && (
        <>
          <Text
            style={styles.lead}
          >{t`You play with whoever wants the same, and the house takes the empty seats.`}</Text>
          <Choice
            testID="mariassQuick-billet"
            isChosen={mode === 'billet'}
            label={t`Open bidding`}
            line={t`Everybody names trumps, each higher than the last`}
            onPress={() => setMode('billet')}
          />
          <Choice
            testID="mariassQuick-turnike"
            isChosen={mode === 'turnike'}
            label={t`A card is turned up`}
            line={t`Take its suit as trumps, or pass`}
            onPress={() => setMode('turnike')}
          />
          {picker}
          <PlayNow
            testID="mariassQuickGo"
            label={t`Find a table`}
            onPress={() => onOpen({kind: 'quick', mode, stake})}
          />
        </>
      )}
      {tab === 'code' && (
        <>
          <Text style={styles.lead}>{t`Your friends see the code at their table.`}</Text>
          <TextInput
            testID="mariassCodeField"
            accessibilityLabel={t`The table’s code`}
            autoFocus
            autoCapitalize="characters"
            autoCorrect={false}
            maxFontSizeMultiplier={1.2}
            value={code}
            onChangeText={text =>
              setCode(
                text
                  .toUpperCase()
                  .replace(/[^A-Z0-9]/g, '')
                  .slice(0, CODE_MAX),
              )
            }
            onSubmitEditing={() => isCode && onOpen({kind: 'join', code})}
            style={[styles.field, isWrong && {borderColor: T.them}]}
          />
          {mistake && (
            <Text testID="mariassCodeWrong" accessibilityRole="alert" style={styles.wrong}>
              {mistake}
            </Text>
          )}
          <View style={!isCode && styles.off}>
            <PlayNow
              testID="mariassCodeGo"
              label={t`Sit down`}
              onPress={() => isCode && onOpen({kind: 'join', code})}
            />
          </View>
        </>
      )}
      {tab === 'new' && (
        <>
          <Choice
            testID="mariassPrivate"
            isChosen={isPrivate}
            label={t`For friends`}
            line={t`Only people who have the code can find the table`}
            onPress={() => setPrivate(true)}
          />
          <Choice
            testID="mariassPublic"
            isChosen={!isPrivate}
            label={t`For everybody`}
            line={t`It appears in the list of open tables`}
            onPress={() => setPrivate(false)}
          />
          {picker}
          <PlayNow
            testID="mariassNewGo"
            label={t`Open the table`}
            onPress={() => onOpen({...newTable(isPrivate, name), stake} as TableOpening)}
          />
        </>
      )}
    </LobbyPage>
  )
}

interface ChoiceProps {
  testID: string
  isChosen: boolean
  label: string
  line: string
  onPress: () => void
}

function Choice({testID, isChosen, label, line, onPress}: ChoiceProps) {
  const {textStart} = useReading()
  return (
    <Press
      testID={testID}
      role="radio"
      aria-checked={isChosen}
      onPress={onPress}
      style={[styles.choice, isChosen && {borderColor: T.gold}]}
    >
      <Text style={[textStart, styles.label]}>{label}</Text>
      <Text style={[textStart, styles.line]}>{line}</Text>
    </Press>
  )
}

const TAB = 44

const styles = StyleSheet.create({
  tabs: {padding: 4, gap: 4, borderRadius: cap(TAB + 8), backgroundColor: T.chip},
  tab: {
    flex: 1,
    height: TAB,
    borderRadius: cap(TAB),
    paddingHorizontal: 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  tabWord: {color: T.text, fontSize: FONT.body, fontWeight: '800'},
  lead: {color: T.textSoft, fontSize: FONT.base, textAlign: 'center', marginVertical: 8},
  choice: {
    padding: 14,
    gap: 2,
    borderRadius: RADIUS.surface,
    backgroundColor: T.chip,
    borderWidth: 1.5,
    borderColor: 'transparent',
  },
  label: {color: T.text, fontSize: FONT.lead, fontWeight: '800'},
  line: {color: T.textSoft, fontSize: FONT.body},
  field: {
    height: 72,
    borderRadius: RADIUS.surface,
    backgroundColor: T.chip,
    color: T.text,
    fontSize: FONT.display,
    fontWeight: '900',
    letterSpacing: 8,
    textAlign: 'center',
    borderWidth: 1.5,
    borderColor: T.gold,
    outlineWidth: 0,
  },
  wrong: {color: T.text, fontSize: FONT.mid, textAlign: 'center'},
  off: {opacity: 0.4},
})
