/*
 * Shows a table's code as a button that copies it and confirms with a toast.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet} from 'react-native'
import {SquareBehindSquare4_Stroke2_Corner0_Rounded as Copy} from '@/components/icons/SquareBehindSquare4'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import {WAIT} from '@/lib/voz/table/waiting'
import {copyText} from '@/platform/clipboard'

/** The code by which others find the table. A press copies it. */
export function CodePill({code}: {code: string}) {
  const {t} = useLingui()
  const {row} = useReading()
  // The toast waits for the copy to finish, so it does not claim success beforehand.
  const copy = async () => {
    await copyText(code)
    Toast.show(t`Code copied`)
  }
  // The label spreads the code into single characters, so "AB12" is given to a screen reader as "A
  // B 1 2" and is not run together as a word.
  return (
    <Press
      testID="sigCode"
      role="button"
      accessibilityLabel={t`Code of the table: ${[...code].join(' ')}`}
      accessibilityHint={t`Copies it`}
      onPress={() => void copy()}
      style={[row, styles.pill]}
    >
      <Text numberOfLines={1} style={styles.code}>
        {code}
      </Text>
      <Copy size={15} style={{color: S.textSoft}} />
    </Press>
  )
}

const HEIGHT = WAIT.invite

/**
 * The code is fixed to left-to-right, so its characters keep their order in a right-to-left
 * language too. `minHeight` lets the pill grow with larger text.
 */
const styles = StyleSheet.create({
  pill: {
    minHeight: HEIGHT,
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    borderRadius: scap(HEIGHT),
    backgroundColor: S.chipQuiet,
  },
  code: {
    color: S.goldBright,
    fontSize: SFONT.title,
    fontWeight: '900',
    letterSpacing: 3,
    writingDirection: 'ltr',
  },
})
