/*
 * Rolls one import back by its batch id and tells the rest of the app that the register has
 * changed.
 */
import {useLingui} from '@lingui/react/macro'
import {useOnce} from '@/base/useOnce'
import * as Toast from '@/components/Toast'
import {failureText} from '@/lib/distribution/failure'
import {useRollbackImport} from '@/state/distribution/queries/mutations'
import {useRegisterChanged} from '@/state/distribution/useRegisterChanged'

/** Takes everybody out again who came with a file. */
export function useRollBack() {
  const {t} = useLingui()
  const registerChanged = useRegisterChanged()
  const {mutateAsync} = useRollbackImport()
  const {isBusy, once} = useOnce()
  const rollBack = (batchId: string) =>
    once(async () => {
      try {
        await mutateAsync(batchId)
        // Reached only after a successful rollback; a failure goes to the toast and changes
        // nothing here.
        registerChanged()
      } catch (error) {
        Toast.showError(error, failureText(error, t`The import could not be rolled back.`))
      }
    })
  // `DoneStep` spreads these two into `BatchCard`, so the names have to match its props.
  return {isRollingBack: isBusy, rollBack}
}
