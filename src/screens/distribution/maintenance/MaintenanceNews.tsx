/*
 * Shows the outcome of the last maintenance action, with the buttons that can still finish it or
 * save its copy. It holds no state: everything comes from the `work` object of useMaintenance, and
 * its buttons call back into that same object, which then has this view drawn anew.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {SendButton} from '@/components/forms/buttons'
import {atoms as a} from '@/components/theme'
import {Notice} from '@/screens/distribution/kit/Notice'
import type {Maintenance} from './useMaintenance'

/** What came of the last action, and what is left to do about it. */
export function MaintenanceNews({work}: {work: Maintenance}) {
  const {t} = useLingui()
  const {busy, error, notice, pending, hasCopy, confirmPurge, saveAgain} = work
  // A sent purge counts as unfinished only while it isn't running. During a retry busy.kind is
  // 'purge' and the warning is hidden; it comes back if busy is cleared while the sent purge is
  // still pending.
  const isUnfinished = !!pending?.isSent && busy?.kind !== 'purge'
  if (!error && !notice && !hasCopy && !isUnfinished) return null
  return (
    <View style={a.gap_sm}>
      {!!error && <Notice tone="negative" message={error} />}
      {!!notice && <Notice tone="positive" message={notice} />}
      {isUnfinished && (
        <>
          <Notice
            tone="warning"
            message={t`The deletion may have happened already. Try again to get the copy of what is gone.`}
          />
          <SendButton
            testID="purgeAgain"
            label={t`Try again`}
            disabled={!!busy}
            onPress={confirmPurge}
          />
        </>
      )}
      {hasCopy && (
        <Button
          testID="saveCopyAgain"
          label={t`Save the copy again`}
          size="large"
          color="secondary"
          disabled={!!busy}
          onPress={saveAgain}
        >
          <ButtonText>{t`Save the copy again`}</ButtonText>
        </Button>
      )}
    </View>
  )
}
