/*
 * Runs the backup, the restore and the deletion against the backend and keeps what the screen
 * shows of them: what is busy, the last error or notice, the pending purge and the copy of what
 * was deleted. Each action goes through `run`, which clears the error, reports a failure and ends
 * the busy state. A deletion takes two calls in order: choosePurge stores a preview in `pending`
 * and asks, then confirmPurge sends it. `pending` outlives a failure, so that the same deletion
 * can be tried again.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useOnce} from '@/base/useOnce'
import {backupRun, previewPurge, restore} from '@/lib/distribution/api/requests'
import type {Backup, PurgePreview, PurgeWish} from '@/lib/distribution/api/types'
import {type BackupKind, parseBackup, saveBackupFile, sumOf} from '@/lib/distribution/backup-file'
import {failureText} from '@/lib/distribution/failure'
import {readText} from '@/lib/distribution/files'
import {AbortError, kindOf} from '@/lib/errors/kinds'
import {pickDocument} from '@/platform/documents'
import {removeFile} from '@/platform/large-files'
import {sendPurge, sentPurge} from '@/state/distribution/send-purge'
import {useIsOwnAnswer} from '@/state/distribution/useIsOwnAnswer'
import {useRegisterChanged} from '@/state/distribution/useRegisterChanged'
import {useTellFailure} from '@/state/shell/tell-failure'

export interface PendingPurge extends PurgePreview, PurgeWish {
  agentName?: string
  /** It was confirmed, and may have been carried out. */
  isSent?: boolean
}

/** What is running, and for a deletion which one. Nothing else can meanwhile. */
interface Busy {
  kind: 'backup' | 'restore' | 'preview' | 'purge'
  scope?: PurgeWish['scope']
}

/** Nobody is asked about it again, so its numbers don’t matter. */
function unfinishedPurge(): PendingPurge | undefined {
  // A wish that sentPurge still returns makes the screen start with the offer to try again;
  // without one nothing is pending.
  const wish = sentPurge()
  return wish && {...wish, people: 0, agents: 0, isSent: true}
}

const JSON_FILES = ['application/json', 'public.json', '*/*']

/** Copies of the backend's data, and large deletions. `ask` asks whether to delete what is pending. */
export function useMaintenance(ask: () => void) {
  const {t} = useLingui()
  const registerChanged = useRegisterChanged()
  const isOwn = useIsOwnAnswer()
  const {once} = useOnce()
  const [busy, setBusy] = useState<Busy>()
  const [error, setError] = useState<string>()
  const {isInSight, fail} = useTellFailure(setError)
  const [notice, setNotice] = useState<string>()
  const [pending, setPending] = useState(unfinishedPurge)
  const [copy, setCopy] = useState<Backup>()

  /** `act` marks itself as busy, since a file is chosen first. */
  const run = (failed: string, act: () => Promise<unknown>) =>
    once(async () => {
      setError(undefined)
      try {
        await act()
      } catch (failure) {
        fail(failure, failureText(failure, failed))
      } finally {
        // Reached after success, failure and early returns alike, such as when no file was chosen,
        // so the screen can't stay busy.
        setBusy(undefined)
      }
    })

  const save = async (backup: Backup, kind: BackupKind, title: string) => {
    // Asked only once the data is here: the account may have been switched during the wait, and
    // what belongs to one mustn't be saved under another.
    if (!isOwn()) throw new AbortError('The account was changed')
    await saveBackupFile(backup, kind, title)
  }
  const saveCopy = (deleted: Backup) => save(deleted, 'before-delete', t`Save what was deleted`)

  return {
    busy,
    error,
    notice,
    pending,
    hasCopy: !!copy,

    onBackup() {
      setNotice(undefined)
      run(t`The backup did not work. Please try again.`, async () => {
        setBusy({kind: 'backup'})
        const backup = await backupRun()
        await save(backup, 'backup', t`Save the backup`)
        setNotice(
          t`${plural(sumOf(backup.counts), {
            one: 'The backup with # record is ready.',
            other: 'The backup with # records is ready.',
          })}`,
        )
      })
    },

    onRestore() {
      setNotice(undefined)
      run(t`The backup could not be restored.`, async () => {
        const file = await pickDocument(JSON_FILES)
        // Without a file the action ends quietly. Busy is set only after the choice, so the rows
        // aren't dimmed while the picker is open.
        if (!file) return
        setBusy({kind: 'restore'})
        // The picked file is removed whether reading it worked or not, as only its text is needed
        // from here on.
        const text = await readText(file.uri).finally(() => removeFile(file.uri))
        let backup: Backup | undefined
        try {
          backup = parseBackup(text)
        } catch (failure) {
          const reason = (failure as Error).message
          return setError(t`This file is not a backup: ${reason}`)
        }
        // parseBackup can say no in two ways: by throwing, which gives a reason to show, or with
        // an empty result, which gives none. Both end here, before anything is sent to the
        // backend.
        if (!backup) return setError(t`This file is not a backup.`)
        const {restored} = await restore(backup).catch(failure => {
          // It may have happened all the same.
          if (kindOf(failure) !== 'refused') registerChanged()
          throw failure
        })
        registerChanged({fromScratch: true})
        setNotice(
          t`${plural(sumOf(restored), {one: '# record is restored.', other: '# records are restored.'})}`,
        )
      })
    },

    /** Asks what would go; the answer is what people confirm. */
    choosePurge(scope: PurgeWish['scope'], agentId?: string, agentName?: string) {
      setNotice(undefined)
      run(t`We could not check what would be deleted.`, async () => {
        setBusy({kind: 'preview', scope})
        const preview = await previewPurge({scope, agentId})
        setPending({...preview, scope, agentId, agentName})
        // The preview is stored before this, because the prompt takes its scope and numbers from
        // `pending`. If the screen is out of sight by the time the answer comes, no prompt is
        // opened.
        if (isInSight()) ask()
      })
    },

    confirmPurge() {
      if (!pending) return
      run(t`The deletion did not work. Please try again.`, async () => {
        setBusy({kind: 'purge', scope: pending.scope})
        // Marked before the request goes out, because from then on the deletion may be carried out
        // even if no answer comes back. This also turns on the guard against leaving and keeps the
        // other options disabled.
        setPending({...pending, isSent: true})
        const {backup, removed} = await sendPurge(pending, answer => saveCopy(answer.backup)).catch(
          failure => {
            // Then nothing was deleted, and something else can be.
            if (kindOf(failure) === 'refused') setPending({...pending, isSent: false})
            // After any other failure isSent stays true, so the warning and its button appear and
            // a retry sends the same pending wish.
            throw failure
          },
        )
        // Kept in state so that saveAgain can offer it until the screen goes away or a later
        // deletion replaces it.
        setCopy(backup)
        registerChanged({fromScratch: true})
        const people = t`${plural(removed.people, {one: '# person', other: '# people'})}`
        const agents = t`${plural(removed.agents, {one: '# agent', other: '# agents'})}`
        setNotice(t`Deleted: ${people}, ${agents}.`)
        setPending(undefined)
      })
    },

    /** A share sheet that was waved away looks like one that was used. */
    saveAgain() {
      if (copy) run(t`The copy could not be saved.`, () => saveCopy(copy))
    },
  }
}

export type Maintenance = ReturnType<typeof useMaintenance>
