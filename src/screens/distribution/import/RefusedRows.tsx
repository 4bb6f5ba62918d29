/*
 * Lists the refused rows with their reasons, a portion at a time, so that a long list is not drawn
 * at once.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {QuietButton} from '@/components/forms/buttons'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a} from '@/components/theme'
import type {ImportResult} from '@/lib/distribution/api/types'
import {SectionLabel} from '@/screens/distribution/kit/Card'

/**
 * With 250 errors, 10 are shown first, then 110, 210 and, after the third tap, all of them. The
 * button is gone once `shown` is no longer below the length.
 */
const FIRST = 10
const MORE = 100

/** Who was left out, and why. A file can have thousands of them. */
export function RefusedRows({errors}: {errors: NonNullable<ImportResult['errors']>}) {
  const {t, i18n} = useLingui()
  const [shown, setShown] = useState(FIRST)
  if (!errors.length) return null
  // The index will do as key because the visible part only grows at its end. Row numbers are
  // written without grouping, 1234 and not 1,234, as a spreadsheet numbers its rows. An error
  // without a row has no title, only its message.
  return (
    <View style={a.gap_md}>
      <SectionLabel label={t`Left out`} />
      <Surface>
        {errors.slice(0, shown).map(({row, message}, index) => (
          <Row
            key={index}
            title={row === undefined ? undefined : t`Row ${i18n.number(row, {useGrouping: false})}`}
            subtitle={message}
            subtitleLines="all"
          />
        ))}
      </Surface>
      {errors.length > shown && (
        <QuietButton label={t`Show more`} onPress={() => setShown(shown + MORE)} />
      )}
    </View>
  )
}
