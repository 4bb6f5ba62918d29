/*
 * Carries a spreadsheet from the phone to the backend and keeps the state that the import screens
 * share. `pick` reads a file into a sheet and a guessed plan, `correct` replaces the plan, and
 * `send` applies it to the rows and stores the answer. The step moves from 'file' over 'map' and
 * 'importing' to 'done', and falls back to 'map' when sending fails.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {afterFrame} from '@/base/after-frame'
import {useOnce} from '@/base/useOnce'
import type {ImportResult} from '@/lib/distribution/api/types'
import {failureText} from '@/lib/distribution/failure'
import {
  applyMapping,
  type ColumnMapping,
  guessMapping,
  isReady,
  type Review,
  reviewMapping,
} from '@/lib/distribution/import/mapping'
import {parseSheet, type Sheet} from '@/lib/distribution/import/sheet'
import {pickDocument} from '@/platform/documents'
import {digestFile} from '@/platform/file-digest'
import {removeFile} from '@/platform/large-files'
import {sendImport} from '@/state/distribution/send-import'
import {useRegisterChanged} from '@/state/distribution/useRegisterChanged'
import {useTellFailure} from '@/state/shell/tell-failure'

/**
 * CSV stands here twice because systems don't agree on one MIME type for it.
 */
const SPREADSHEETS = [
  'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  'application/vnd.ms-excel',
  'text/csv',
  'text/comma-separated-values',
]

type ImportStep = 'file' | 'map' | 'importing' | 'done'

/**
 * There is no uri in it, since the copy is deleted once it has been read. The digest is taken
 * before that and goes along when the rows are sent.
 */
interface PickedFile {
  name: string
  digest: string
}

/** The phone copied the file for this app. Nobody's register stays in such a copy. */
async function readSheet(uri: string) {
  // Both reads are awaited inside the `try`, so the copy is removed after them and not under them.
  // It is removed as well when one of them fails.
  try {
    return {digest: await digestFile(uri), read: await parseSheet(uri)}
  } finally {
    removeFile(uri)
  }
}

/**
 * Goes by the ending in either case: “People.CSV” is 'csv', and whatever doesn't end in .csv is
 * 'xlsx'.
 */
const fileKindOf = (name: string) => (/\.csv$/i.test(name) ? 'csv' : 'xlsx')

/** What takes long begins once the loader can be seen. */
const drawn = () => new Promise<void>(resolve => afterFrame(resolve))

/** The steps of an import, for whoever the people are to belong to. */
export function useImport(targetAgentId: string | undefined) {
  const {t} = useLingui()
  const registerChanged = useRegisterChanged()
  const [step, setStep] = useState<ImportStep>('file')
  const [file, setFile] = useState<PickedFile>()
  const [sheet, setSheet] = useState<Sheet>()
  const [plan, setPlan] = useState<{mapping: ColumnMapping; review: Review}>()
  const [isCorrected, setCorrected] = useState(false)
  const [result, setResult] = useState<ImportResult>()
  const [message, setMessage] = useState<string>()
  const {fail} = useTellFailure(setMessage)
  const picking = useOnce()
  const sending = useOnce()

  // Mapping and review are one state, so a review never stands beside a mapping it wasn't made
  // for. The sheet is a parameter because `pick` calls this before its new `sheet` can be seen in
  // this render.
  const revalidate = (mapping: ColumnMapping, {rows}: Sheet) =>
    setPlan({mapping, review: reviewMapping(mapping, rows)})

  const pick = () =>
    picking.once(async () => {
      setMessage(undefined)
      try {
        const picked = await pickDocument(SPREADSHEETS)
        // Nothing was chosen: the step and an earlier file stay as they are.
        if (!picked) return
        const {name, uri} = picked
        await drawn()
        const {digest, read} = await readSheet(uri)
        // Checked before anything is stored, so an empty file doesn't replace the one that was
        // there.
        if (!read.totalRows) return setMessage(t`There are no rows in this file.`)
        // The step comes last, when the file, sheet and plan that `ColumnsStep` needs are set.
        setFile({name, digest})
        setSheet(read)
        revalidate(guessMapping(read.columns), read)
        setCorrected(false)
        setStep('map')
      } catch (error) {
        setMessage(failureText(error, t`The file could not be read.`))
      }
    })

  const send = () =>
    sending.once(async () => {
      // Checked here too, not only by the disabled button.
      if (!sheet || !file || !plan || !targetAgentId || !isReady(plan.review)) return
      // The step changes before the rows are converted, so that `drawn` has a busy button to wait
      // for.
      setStep('importing')
      setMessage(undefined)
      try {
        await drawn()
        const rows = applyMapping(plan.mapping, sheet.rows)
        const answer = await sendImport(
          {
            targetAgentId,
            fileName: file.name,
            fileKind: fileKindOf(file.name),
            columnMapping: plan.mapping,
            rows,
          },
          file.digest,
        )
        registerChanged()
        setResult(answer)
        setStep('done')
      } catch (error) {
        // File, sheet and plan are untouched, so the same import can be sent again from the
        // columns.
        fail(error, failureText(error, t`The import did not work. Please try again.`))
        setStep('map')
      }
    })

  return {
    step,
    file,
    sheet,
    plan,
    result,
    message,
    pick,
    send,
    isPicking: picking.isBusy,
    isCorrected,
    correct(mapping: ColumnMapping) {
      if (!sheet) return
      // It would stand in the place of what is wrong now.
      setMessage(undefined)
      // The review is made anew from all rows of the sheet, and from then on leaving the step asks
      // first.
      revalidate(mapping, sheet)
      setCorrected(true)
    },
    /** To the choice of another file. */
    restart() {
      // Only the message and the step are reset. The old file, plan and result stay in state
      // unseen until `pick` or `send` replaces them.
      setMessage(undefined)
      setStep('file')
    },
  }
}

export type ImportFlow = ReturnType<typeof useImport>
