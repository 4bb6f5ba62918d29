import {useMutation} from '@tanstack/react-query'
import {RIZAZAD_MOD_SERVICE_HEADERS} from '@/atproto/services'
import {useAgent, useSession} from '@/state/session'

/** Asks the network's moderators to look again at what they decided about the whole account. */
export function useAppealAccount() {
  const agent = useAgent()
  const did = useSession().currentAccount?.did
  return useMutation({
    async mutationFn(reason: string) {
      if (!did) throw new Error('No session')
      await agent.createModerationReport(
        {
          reasonType: 'tools.ozone.report.defs#reasonAppeal',
          subject: {$type: 'com.atproto.admin.defs#repoRef', did},
          reason,
        },
        {headers: RIZAZAD_MOD_SERVICE_HEADERS, encoding: 'application/json'},
      )
    },
  })
}
