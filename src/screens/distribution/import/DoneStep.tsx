/*
 * Shows the outcome of an import: a notice, three figures, the refused rows and a card from which
 * the import can be rolled back. The counts come from the answer that `flow` holds, while the
 * state of the batch comes from the list of the user's imports as soon as it is found there. That
 * is how the notice on top can change to rolled back while the figures stay as they were.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Layout from '@/components/Layout'
import {atoms as a} from '@/components/theme'
import type {ImportBatch, ImportResult} from '@/lib/distribution/api/types'
import {Card} from '@/screens/distribution/kit/Card'
import {useContentWidth, useDir} from '@/screens/distribution/kit/dir'
import {Notice} from '@/screens/distribution/kit/Notice'
import {Stat} from '@/screens/distribution/kit/Stat'
import {useMyImportBatches} from '@/state/distribution/queries/queries'
import {Foot} from '../Foot'
import {BatchCard} from './BatchCard'
import {RefusedRows} from './RefusedRows'
import type {ImportFlow} from './useImport'
import {useRollBack} from './useRollBack'

/** What became of the rows, and the way to undo it. */
export function DoneStep({flow: {result, file, restart}}: {flow: ImportFlow}) {
  const {t} = useLingui()
  const {row} = useDir()
  const width = useContentWidth()
  const batches = useMyImportBatches().data
  const rollBack = useRollBack()
  if (!result || !file) return null
  // `errors` may be missing from the answer. The empty list lets the figure show 0 and
  // `RefusedRows` draw nothing.
  const {imported, totalRows, errors = []} = result
  // The listed batch goes first because its status can change to 'rolled_back'; the one built from
  // the answer says 'imported' whatever happens later. If neither exists, there is no card.
  const batch = batches?.find(({id}) => id === result.batchId) ?? batchOf(result, file.name)
  return (
    <>
      <Layout.Content style={a.flex_1} contentContainerStyle={[a.px_lg, a.gap_xl, width]}>
        {batch?.status === 'rolled_back' ? (
          <Notice message={t`The import is rolled back. Its people have left the register.`} />
        ) : imported ? (
          <Notice
            tone="positive"
            message={t`${plural(imported, {
              one: '# person has been added to the register.',
              other: '# people have been added to the register.',
            })}`}
          />
        ) : (
          <Notice tone="warning" message={t`Nobody was imported.`} />
        )}
        <Card style={[row, a.p_lg, a.gap_md]}>
          <Figure label={t`Imported`} value={imported} positive />
          <Figure label={t`Left out`} value={errors.length} />
          <Figure label={t`Rows`} value={totalRows} />
        </Card>
        <RefusedRows errors={errors} />
        {batch && <BatchCard batch={batch} {...rollBack} />}
      </Layout.Content>
      <Foot>
        <Button
          testID="importAnother"
          label={t`Import another file`}
          color="secondary"
          size="large"
          onPress={restart}
        >
          <ButtonText>{t`Import another file`}</ButtonText>
        </Button>
      </Foot>
    </>
  )
}

/**
 * Each figure takes an equal share of the card's width.
 */
const Figure = (props: {label: string; value: number; positive?: boolean}) => (
  <View style={a.flex_1}>
    <Stat {...props} />
  </View>
)

/** Until the list has it. */
function batchOf({batchId, imported, totalRows, errors}: ImportResult, fileName: string) {
  // Without an id there is nothing a rollback could name, so no batch is made and the card is not
  // drawn.
  if (!batchId) return
  // An answer with 47 imported, 50 rows and 3 errors becomes `imported_count` 47, `total_rows` 50
  // and `error_count` 3. The file name is taken from the picked file.
  const batch: ImportBatch = {
    id: batchId,
    status: 'imported',
    file_name: fileName,
    imported_count: imported,
    total_rows: totalRows,
    error_count: errors?.length ?? 0,
  }
  return batch
}
