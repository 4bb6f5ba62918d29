/*
 * Shows the file that was read and how its columns were matched, lets the matching be corrected,
 * and starts the import. Nothing is stored here: the file, sheet, plan and failure message come
 * from `flow`, and each correction goes back through `flow.correct`, which replaces the mapping
 * and its review together. The new review then decides which hint stands in the footer and whether
 * the button can be pressed.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {QuietButton, SendButton} from '@/components/forms/buttons'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {fieldLabel, isReady, type Review} from '@/lib/distribution/import/mapping'
import {useContentWidth} from '@/screens/distribution/kit/dir'
import {Notice} from '@/screens/distribution/kit/Notice'
import {useDistributionAgents} from '@/state/distribution/queries/queries'
import {Foot} from '../Foot'
import {ColumnMapper} from './ColumnMapper'
import {ExcelIcon} from './ExcelIcon'
import type {ImportFlow} from './useImport'

interface Props {
  flow: ImportFlow
  /** Whose people they are going to be, where that is somebody else. */
  agentId?: string
}

/** What was understood of the file, to be corrected before it is sent. */
export function ColumnsStep({flow, agentId}: Props) {
  const {t} = useLingui()
  const {step, file, sheet, plan, message} = flow
  const width = useContentWidth()
  // `pick` in useImport sets all three before it moves to 'map', so this mainly narrows the types.
  // It has to stay below the hooks, which must run on each render.
  if (!file || !sheet || !plan) return null
  // This step stays on screen for both 'map' and 'importing'. While the import runs, the mapper,
  // the change of file and the button are all locked, so what is being sent can't change.
  const isBusy = step === 'importing'
  // Rows without a name are not subtracted: with 120 rows, 3 of them nameless, the button still
  // says 120 and the hint speaks of the 3.
  const count = sheet.totalRows
  // A failure message takes the place of the hint in the footer. `flow.correct` clears it, so the
  // hint is back after the next correction.
  return (
    <>
      <Layout.Content style={a.flex_1} contentContainerStyle={[a.px_lg, a.gap_lg, width]}>
        <View style={a.gap_xs}>
          <Chosen name={file.name} count={count} agentId={agentId} />
          <QuietButton
            label={t`Choose another file`}
            disabled={isBusy || flow.isPicking}
            onPress={flow.pick}
          />
        </View>
        <ColumnMapper
          sheet={sheet}
          mapping={plan.mapping}
          disabled={isBusy}
          onChange={flow.correct}
        />
      </Layout.Content>
      <Foot>
        {message ? <Notice tone="negative" message={message} /> : <Hint review={plan.review} />}
        <SendButton
          testID="importPeople"
          label={t`${plural(count, {one: 'Import # row', other: 'Import # rows'})}`}
          isBusy={isBusy}
          disabled={isBusy || flow.isPicking || !isReady(plan.review)}
          onPress={flow.send}
        />
      </Foot>
    </>
  )
}

function Chosen({name, count, agentId}: {name: string; count: number; agentId?: string}) {
  const {t} = useLingui()
  const {palette, atoms} = useTheme()
  const reading = useReading()
  const rows = t`${plural(count, {one: '# row', other: '# rows'})}`
  return (
    <View style={[reading.row, a.align_center, a.gap_md]}>
      <ExcelIcon size="2xl" fill={palette.positive_600} />
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text numberOfLines={1} style={[a.text_lg, a.font_bold]}>
          {name}
        </Text>
        {agentId ? (
          <ForAgent agentId={agentId} rows={rows} />
        ) : (
          <Text style={[a.text_sm, atoms.text_contrast_medium]}>{rows}</Text>
        )}
      </View>
    </View>
  )
}

/**
 * A component of its own so that the list of agents is only asked for when there is an `agentId`;
 * a hook could not be called in one branch of `Chosen`. The name is undefined while the list loads
 * or when the id is not in it.
 */
function ForAgent({agentId, rows}: {agentId: string; rows: string}) {
  const {text_contrast_medium} = useTheme().atoms
  const reading = useReading()
  const name = useDistributionAgents().data?.find(({id}) => id === agentId)?.name
  return (
    <Text numberOfLines={1} style={[a.text_sm, text_contrast_medium, reading.typed]}>
      {reading.inLine(rows, name)}
    </Text>
  )
}

/** Why it can’t be sent yet, or whom the backend is going to leave out. */
function Hint({review: {twice, hasName, nameless}}: {review: Review}) {
  const {t, i18n} = useLingui()
  // One notice at a time, in this order: a field given to two columns, then no name column, then
  // the rows without a name.
  if (twice) {
    const field = i18n._(fieldLabel(twice))
    return <Notice tone="warning" message={t`Two columns are “${field}”. Leave one of them out.`} />
  }
  if (!hasName) {
    return <Notice tone="warning" message={t`Say which column has the first or the last names.`} />
  }
  // Zero shows nothing. With 1 the text is “1 row has no name and is left out.”, with 3 it is “3
  // rows have no name and are left out.”
  if (!nameless) return null
  const rows = t`${plural(nameless, {
    one: '# row has no name and is left out.',
    other: '# rows have no name and are left out.',
  })}`
  return <Notice message={rows} />
}
