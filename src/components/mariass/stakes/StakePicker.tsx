/*
 * Lets a player pick a stake from a row of pills that acts as a radio group. The stakes come from
 * the catalog, with a built-in list to fall back on, and the purse decides which of them can be
 * pressed. The chosen value stays with the caller: a press gives a light haptic and hands the
 * stake to onChange.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {ChipIcon} from '@/components/games/cards/ChipIcon'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {chipsShort, G} from '@/lib/games/look/hub'
import {FONT, T} from '@/lib/games/look/table'
import {useCatalog, usePurse} from '@/state/games/queries/purse'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useStakeWords} from './useStakeWords'

/**
 * Used while the catalog has no data, and also when its list is empty, since a picker without
 * stakes would leave nothing to choose. 0 is the table without a stake.
 */
const STAKES = [0, 100, 500, 2000, 10_000]

/** What can be played for. */
export function useStakes(): readonly number[] {
  const {data} = useCatalog()
  return data?.stakes.length ? data.stakes : STAKES
}

interface Props {
  value: number
  onChange: (stake: number) => void
}

/** What each player puts in, as far as the purse reaches. */
export function StakePicker({value, onChange}: Props) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const haptics = useHaptics()
  const stakes = useStakes()
  const wordsOf = useStakeWords()
  const {data: purse} = usePurse()
  // Without a purse nobody can tell which stakes are within reach, so nothing is drawn. The return
  // stands below the hooks because they have to run in the same order on each render.
  if (!purse) return null
  return (
    <View role="radiogroup" style={[row, styles.row]}>
      {stakes.map(stake => {
        const isChosen = stake === value
        // Playing without a stake is open even to an empty purse. With 400 chips, 100 can be
        // pressed and 500 can't; with exactly 500 it can. Locking doesn't change value, so a stake
        // can be chosen and locked at once.
        const isLocked = stake > 0 && purse.chips < stake
        return (
          <Press
            key={stake}
            testID={`mariassStake-${stake}`}
            role="radio"
            aria-checked={isChosen}
            aria-disabled={isLocked}
            accessibilityLabel={wordsOf(stake) ?? t`Without a stake`}
            accessibilityHint={t`What each player puts in`}
            disabled={isLocked}
            onPress={() => {
              haptics('Light')
              onChange(stake)
            }}
            style={[row, styles.chip, isChosen && styles.chosen, isLocked && styles.locked]}
          >
            {stake > 0 && <ChipIcon size={14} />}
            <Text style={[styles.word, isChosen && {color: G.goldHigh}]}>
              {stake ? chipsShort(stake, i18n.locale) : t`Without a stake`}
            </Text>
          </Press>
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  row: {flexWrap: 'wrap', gap: 6},
  chip: {
    minHeight: 40,
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    borderRadius: 20,
    backgroundColor: T.chip,
    borderWidth: 1,
    borderColor: 'transparent',
  },
  chosen: {backgroundColor: 'rgba(232, 192, 113, 0.18)', borderColor: G.gold},
  locked: {opacity: 0.35},
  word: {color: T.textSoft, fontSize: FONT.body, fontWeight: '700'},
})
