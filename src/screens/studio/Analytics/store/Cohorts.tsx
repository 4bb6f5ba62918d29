/*
 * Lists the months in which customers first bought, each with a strip of cells that tell what
 * share came back later. Cohorts loads the data through Report and writes the month and its count
 * of new customers, and Returned draws one cell for each entry of returned. A cell's place in the
 * strip tells which later month it means, so the order of that list must be kept. With no cohorts
 * there is no card.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {percentText} from '@/lib/studio/percent'
import {useCohortsQuery} from '@/state/studio/queries/analytics/sales'
import {Report} from '../Report'

/** Who first bought in which month, and how many of them came back in each month after it. */
export function Cohorts() {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const title = t`Who comes back`
  // A month such as 2025-03 becomes noon on the 15th in UTC and is read in UTC too, so it gives
  // March in every time zone. Midnight on the 1st, read in a zone behind UTC, would give February.
  const nameOf = (month: string) =>
    i18n.date(new Date(`${month}-15T12:00:00Z`), {month: 'long', timeZone: 'UTC'})
  return (
    <Report
      query={useCohortsQuery()}
      title={title}
      loading={<Loading rows={3} subtitle />}
      failed={t`Who comes back could not be loaded.`}
    >
      {({cohorts}) =>
        cohorts.length > 0 && (
          <Surface
            title={title}
            footnote={t`How many of a month’s new customers bought again in each month after it.`}
          >
            {cohorts.map(({month, customers = 0, returned}) => (
              <Row
                key={month}
                title={nameOf(month)}
                subtitle={t`${plural(customers, {one: '# new customer', other: '# new customers'})}`}
                trailing={
                  <View style={[row, a.gap_xs]}>
                    {returned.map((share, after) => (
                      <Returned key={after} share={share} />
                    ))}
                  </View>
                }
              />
            ))}
          </Surface>
        )
      }
    </Report>
  )
}

/** The more came back, the fuller its colour. */
function Returned({share}: {share: number}) {
  const {i18n} = useLingui()
  const {palette, atoms} = useTheme()
  // The share is a fraction: 0.2 is written as 20% over a tint of opacity 0.2. From 0.35 on the
  // tint grows no fuller, so 0.6 and 0.9 differ only in their text. The tint comes before the text
  // so that it lies beneath it, and the hidden overflow cuts it to the rounded corners.
  return (
    <View style={[a.rounded_sm, a.overflow_hidden, atoms.bg_contrast_50]}>
      <View
        style={[
          a.absolute,
          a.inset_0,
          {backgroundColor: palette.primary_500, opacity: Math.min(0.35, share)},
        ]}
      />
      <Text style={[a.text_xs, a.font_medium, a.tabular, a.px_sm, a.py_xs]}>
        {percentText(i18n, share * 100, 0)}
      </Text>
    </View>
  )
}
