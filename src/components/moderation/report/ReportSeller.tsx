import {useLingui} from '@lingui/react/macro'
import {QuietButton} from '@/components/forms/buttons'
import {Flag_Stroke2_Corner0_Rounded as Flag} from '@/components/icons/Flag'
import {useRequireAuth, useSession} from '@/state/session'
import {useGlobalReportDialogControl} from './ReportDialog'

/** Below what somebody offers. It has no record in the network: its seller is reported. */
export function ReportSeller({did}: {did: string}) {
  const {t} = useLingui()
  const {open} = useGlobalReportDialogControl()
  const requireAuth = useRequireAuth()
  if (useSession().currentAccount?.did === did) return null
  const subject = {$type: 'app.zudi.actor.defs#profileViewBasic', did}
  return (
    <QuietButton
      icon={Flag}
      label={t`Report the seller`}
      onPress={() => requireAuth(() => open({subject}))}
    />
  )
}
