/*
 * Exports a chosen part of the local register as a CSV file and passes it on for sharing. The
 * choice narrows the people, and that same list gives the count on the button and the rows of the
 * table. The columns come from one hook, whose result feeds both the chips and the export. The
 * button stays off while an export runs, while the columns are missing and when nobody is chosen.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {afterFrame} from '@/base/after-frame'
import {SendButton} from '@/components/forms/buttons'
import {FormError} from '@/components/forms/FormError'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {localDateKey} from '@/lib/days'
import {COLUMNS, peopleTable} from '@/lib/distribution/export'
import {saveAndShare} from '@/lib/distribution/files'
import {type Choice, chosen} from '@/lib/distribution/person'
import {isSupervisor} from '@/lib/distribution/rights'
import {SectionLabel} from '@/screens/distribution/kit/Card'
import {Chip} from '@/screens/distribution/kit/Chip'
import {useContentWidth, useDir} from '@/screens/distribution/kit/dir'
import {Notice} from '@/screens/distribution/kit/Notice'
import {ScreenHeader} from '@/screens/distribution/kit/ScreenHeader'
import {Segmented} from '@/screens/distribution/kit/Segmented'
import {useDistributionMe} from '@/state/distribution/me'
import {useLocalPeopleSearch, useLocalRegisterState} from '@/state/distribution/people'
import {useAgentNames} from '@/state/distribution/useAgentNames'
import {useColumns} from '@/state/distribution/useColumns'
import {useSend} from '@/state/distribution/useSend'
import {Foot} from '../Foot'
import {useHeads} from './useHeads'

/**
 * Made once outside the component, so `chosen` is handed the same set at each render.
 */
const NOBODY = new Set<string>()

/** Writes the register, or a part of it, as a table for other apps. */
export function ExportScreen() {
  const {t} = useLingui()
  const {bg} = useTheme().atoms
  const width = useContentWidth()
  const [choice, setChoice] = useState<Choice>('all')
  const people = chosen(useLocalPeopleSearch(''), choice, NOBODY)
  // A register that is not whole can still be exported; the notice above the button then says that
  // people are missing.
  const isWhole = useLocalRegisterState() === 'whole'
  const columns = useColumns()
  const head = useHeads()
  const findNames = useAgentNames()
  const {isBusy, error, send} = useSend()
  // One person gives 'Export 1 person', twelve give 'Export 12 people'.
  const label = t`${plural(people.length, {one: 'Export # person', other: 'Export # people'})}`

  // The list and columns are those of the render in which the button was pressed. Switching the
  // choice while names are being fetched does not change the table under way.
  const share = () =>
    send({
      failed: t`The table could not be written.`,
      async act() {
        // The empty list satisfies the type: the button is off until the columns are there.
        const wanted = columns.columns ?? []
        // Names are looked up just when the 'agent' column is wanted, which spares other exports
        // the wait. They have to be there before the table is built, because `peopleTable` takes a
        // finished function. If the lookup fails, `act` fails with it and no file is written.
        const agentName = wanted.includes('agent') ? await findNames() : () => ''
        // Thousands of rows keep the phone busy: first it shows so.
        await new Promise<void>(resolve => afterFrame(resolve))
        // Headings and the words for yes and no are passed in, so the table is written in the
        // language of the app.
        const words = {head, agentName, yes: t`Yes`, no: t`No`}
        await saveAndShare({
          fileName: `people-${localDateKey(new Date())}.csv`,
          text: peopleTable(people, wanted, words),
          mimeType: 'text/csv',
          dialogTitle: t`Export people`,
        })
      },
    })

  return (
    <View testID="peopleExport" style={[a.flex_1, bg]}>
      <ScreenHeader title={t`Export`} />
      <Layout.Content style={a.flex_1} contentContainerStyle={[a.px_lg, a.pt_sm, a.gap_md, width]}>
        <SectionLabel label={t`People`} />
        <Segmented
          value={choice}
          onChange={setChoice}
          options={[
            {value: 'all', label: t`All`},
            {value: 'open', label: t`To confirm`},
            {value: 'confirmed', label: t({message: 'Confirmed', context: 'People'})},
          ]}
        />
        <View style={a.pt_md}>
          <SectionLabel label={t`Columns`} />
        </View>
        <Columns {...columns} />
      </Layout.Content>
      <Foot>
        {!isWhole && (
          <Notice
            tone="warning"
            message={t`Part of your register is still to come. Only those who are here are exported.`}
          />
        )}
        <FormError error={error} />
        <SendButton
          label={label}
          isBusy={isBusy}
          disabled={isBusy || !people.length || !columns.columns}
          onPress={share}
        />
      </Foot>
    </View>
  )
}

/**
 * Takes the whole result of `useColumns` from the screen instead of calling the hook again.
 * Columns that are there win over an error, so a failed reload does not take them off the screen;
 * the loader and the retry row appear just while there are none.
 */
function Columns({columns, isError, refetch, toggle}: ReturnType<typeof useColumns>) {
  const {t} = useLingui()
  const {row} = useDir()
  const {text_contrast_medium} = useTheme().atoms
  const {data: me} = useDistributionMe()
  const head = useHeads()
  if (!columns) {
    if (!isError) return <Loader size="lg" />
    return (
      <LoadError
        variant="row"
        sentence={t`The columns could not be loaded.`}
        onRetry={() => void refetch()}
      />
    )
  }
  const note = [a.text_sm, a.leading_snug, text_contrast_medium]
  // Whoever is not a supervisor sees the headings as plain text, joined by dots, with nothing to
  // press.
  if (!isSupervisor(me?.agent.role)) {
    return <Text style={a.leading_normal}>{columns.map(head).join(' · ')}</Text>
  }
  // The wider type lets `includes` be asked about names that are not in `COLUMNS`.
  const known: readonly string[] = COLUMNS
  // Chosen columns that `COLUMNS` does not list are put at the end, since without a chip they
  // could not be switched off here. With 'x' chosen but not listed, the chips are those of
  // `COLUMNS` in their own order, then 'x', shown as active.
  const all = [...COLUMNS, ...columns.filter(column => !known.includes(column))]
  return (
    <>
      <View style={[row, a.flex_wrap, a.gap_sm]}>
        {all.map(column => (
          <Chip
            key={column}
            label={head(column)}
            active={columns.includes(column)}
            onPress={() => toggle(column)}
          />
        ))}
      </View>
      <Text style={note}>{t`What you choose here applies to every agent’s exports.`}</Text>
    </>
  )
}
