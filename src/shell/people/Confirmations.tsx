/*
 * Mounts the report dialog and the block prompt for one profile, both closed or open as their
 * controls say. The caller holds those controls, so a row drawn elsewhere opens either by calling
 * open on the same object.
 */
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import type {DialogControl} from '@/components/Dialog'
import {BlockPrompt} from '@/components/moderation/BlockPrompt'
import {ReportDialog} from '@/components/moderation/report/ReportDialog'

interface Props {
  profile: ProfileViewDetailed
  blockControl: DialogControl
  reportControl: DialogControl
}

/** What is asked before an account is blocked or reported. */
export const Confirmations = ({profile, blockControl, reportControl}: Props) => (
  <>
    <ReportDialog
      control={reportControl}
      subject={{...profile, $type: 'app.zudi.actor.defs#profileViewDetailed'}}
    />
    <BlockPrompt
      control={blockControl}
      profile={profile}
      logOf={() => 'Failed to change a block from the share island'}
    />
  </>
)
