import {useLingui} from '@lingui/react/macro'
import {Pressable} from 'react-native'
import {useNamed} from '@/components/kit/named'
import {RowWords} from '@/components/kit/RowWords'
import {useReading} from '@/components/kit/reading'
import {useRoomForWords} from '@/components/kit/row'
import {RADIUS} from '@/components/kit/tokens'
import {Line} from '@/components/studio-kit/Loading'
import {moneyText} from '@/components/studio-kit/Money'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useInTime} from '@/lib/async/slow-values'
import {UNKNOWN} from '@/lib/money/money-view'
import {useMoney} from '@/state/money/queries/money'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useIsInFront} from '@/state/shell/navigation/in-front'

/** The cash of this week, and what buyers still owe: one sum a currency. */
export function MoneyLine({now}: {now: Date}) {
  const {t, i18n} = useLingui()
  const named = useNamed()
  const {atoms} = useTheme()
  const {listed, row} = useReading()
  const room = useRoomForWords()
  const navigation = useNavigationDeduped()
  const money = useMoney(now)
  const isLost = money.kind === 'error'
  // Those of other currencies have lines of their own, which would push the page down.
  const inTime = useInTime(money.kind === 'ready', 0, useIsInFront())

  const sumsOf = (lines: {currency: string; amount: number}[]) => {
    // A currency in which nothing came in is only told where there is no other.
    const some = lines.filter(({amount}) => amount > 0)
    return (some.length && inTime ? some : [some[0] ?? lines[0]])
      .map(({amount, currency}) => moneyText(amount, currency, i18n.locale).shown)
      .join('\n')
  }
  const view = money.kind === 'ready' ? money.view : undefined
  const week = view?.week.map(({currency, collected: amount}) => ({currency, amount}))
  const owed = view?.ledger.map(({currency, owed: amount}) => ({currency, amount}))
  const isUnknown = money.kind === 'ready' && money.unknown
  const figures = [
    {label: t`Cash this week`, value: isLost ? UNKNOWN : week && sumsOf(week)},
    {label: t`Still owed`, value: isLost || isUnknown ? UNKNOWN : owed && sumsOf(owed)},
  ]
  return (
    <Pressable
      testID="ordersMoney"
      role="button"
      accessibilityLabel={listed(figures.map(({label, value = ''}) => named(label, value)))}
      accessibilityHint={t`Opens your money`}
      onPress={() => navigation.navigate('Money')}
      style={({pressed}) => [
        row,
        a.mx_lg,
        a.my_sm,
        a.p_md,
        a.gap_md,
        a.curve_continuous,
        atoms.bg_contrast_25,
        {borderRadius: RADIUS.surface, opacity: pressed ? 0.6 : 1},
        room?.row,
      ]}
    >
      {figures.map(({label, value}) => (
        <RowWords key={label}>
          <Text numberOfLines={2} style={[a.text_sm, atoms.text_contrast_medium]}>
            {label}
          </Text>
          {value === undefined ? (
            <Line type={a.text_lg} width={96} />
          ) : (
            <Text style={[a.text_lg, a.font_semi_bold, a.tabular]}>{value}</Text>
          )}
        </RowWords>
      ))}
    </Pressable>
  )
}
