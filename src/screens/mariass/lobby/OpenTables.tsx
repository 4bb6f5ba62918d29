import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {LobbyTitle} from '@/components/games/card-table/lobby/pieces'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {useStakeWords} from '@/components/mariass/stakes/useStakeWords'
import {useRuleWords} from '@/components/mariass/useRuleWords'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {GAME_NAME} from '@/lib/games/hub'
import {FONT, RADIUS, T} from '@/lib/games/look/table'
import type {TableRecord} from '@/lib/mariass/api/tables'
import {isolated} from '@/lib/strings/text'
import {sayName} from '@/lib/voz/table/say-name'
import {useOpenTables} from '@/state/mariass/online/tables'
import {useIsInFront} from '@/state/shell/navigation/in-front'
import {Initial, MINI, MiniFree, MiniTable} from './MiniTable'

/** The tables online that wait for somebody. */
export function OpenTables({onOpen}: {onOpen: (code: string) => void}) {
  const {t} = useLingui()
  const {tables, isLoading, hasFailed, retry} = useOpenTables(useIsInFront())
  return (
    <>
      <LobbyTitle isLive={tables.length > 0}>{t`Open tables`}</LobbyTitle>
      {isLoading ? (
        [0, 1].map(at => <View key={at} aria-hidden style={styles.skeleton} />)
      ) : hasFailed ? (
        <Press testID="mariassTablesRetry" role="button" onPress={retry} style={styles.empty}>
          <Text style={styles.note}>{t`The tables could not be loaded`}</Text>
          <Text style={styles.retry}>{t`Try again`}</Text>
        </Press>
      ) : tables.length ? (
        tables.map(table => (
          <OpenTable key={table.code} table={table} onPress={() => onOpen(table.code)} />
        ))
      ) : (
        <View style={styles.empty}>
          <Text
            style={styles.note}
          >{t`Nobody is waiting at a table right now. Open one yourself.`}</Text>
        </View>
      )}
    </>
  )
}

function OpenTable({table, onPress}: {table: TableRecord; onPress: () => void}) {
  const {t} = useLingui()
  const {row, textStart, inLine, listed} = useReading()
  const stakeWords = useStakeWords()
  const ruleWords = useRuleWords()
  const {code, name, seats, rules, stake} = table
  const people = seats.flatMap(({person}) => sayName(person?.name ?? '') || [])
  return (
    <Press
      testID={`mariassOpen-${code}`}
      role="button"
      accessibilityHint={t`You sit down with them`}
      onPress={onPress}
      style={[row, styles.table]}
    >
      <MiniTable>
        {seats.map(({person, connected, house}, seat) => (
          <View key={seat} style={[styles.mini, MINI[seat], connected && styles.lit]}>
            {person?.avatar ? (
              <UserAvatar noBorder size={24} avatar={person.avatar} />
            ) : person ? (
              <Initial name={sayName(person.name ?? '')} skin={seat} />
            ) : (
              <MiniFree sign={house ? '♣' : '+'} />
            )}
          </View>
        ))}
      </MiniTable>
      <View style={styles.words}>
        <Text emoji numberOfLines={2} style={[textStart, styles.name]}>
          {name || listed(people.map(isolated)) || t(GAME_NAME.mariass)}
        </Text>
        <Text style={[textStart, styles.fact]}>
          {inLine(...ruleWords(rules), stakeWords(stake))}
        </Text>
      </View>
    </Press>
  )
}

const styles = StyleSheet.create({
  skeleton: {height: 88, borderRadius: RADIUS.surface, backgroundColor: T.chip, opacity: 0.6},
  empty: {
    minHeight: 72,
    padding: 14,
    borderRadius: RADIUS.surface,
    backgroundColor: T.chip,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
  },
  note: {color: T.textSoft, fontSize: FONT.mid, textAlign: 'center'},
  retry: {color: T.goldBright, fontSize: FONT.mid, fontWeight: '800'},
  table: {
    alignItems: 'center',
    gap: 14,
    padding: 12,
    borderRadius: RADIUS.surface,
    backgroundColor: T.chip,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: T.glassLine,
  },
  mini: {position: 'absolute', borderRadius: 14},
  lit: {boxShadow: `0 0 0 2px ${T.us}`},
  words: {flex: 1, gap: 2},
  name: {color: T.text, fontSize: FONT.lead, fontWeight: '800'},
  fact: {color: T.textSoft, fontSize: FONT.body},
})
