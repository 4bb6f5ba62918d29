/*
 * Lays out the maintenance page and wires its two prompts to the one `work` object that
 * useMaintenance returns. A backup starts straight from its row, a restore only after its prompt
 * is confirmed, and a deletion goes through a preview that the hook fetches before it opens the
 * purge prompt itself. The busy state and the pending purge from that hook decide which controls
 * respond, and MaintenanceNews shows the outcome at the top.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef} from 'react'
import {type ScrollViewInstance, View} from 'react-native'
import {useLeave} from '@/components/forms/useLeave'
import {ArrowRotateCounterClockwise_Stroke2_Corner0_Rounded as Back} from '@/components/icons/ArrowRotateCounterClockwise'
import {Download_Stroke2_Corner0_Rounded as Download} from '@/components/icons/Download'
import * as Layout from '@/components/Layout'
import {Loader} from '@/components/Loader/Loader'
import * as Prompt from '@/components/Prompt'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a, useTheme} from '@/components/theme'
import {SectionLabel} from '@/screens/distribution/kit/Card'
import {useContentWidth} from '@/screens/distribution/kit/dir'
import {ScreenHeader} from '@/screens/distribution/kit/ScreenHeader'
import {MaintenanceNews} from './MaintenanceNews'
import {PurgeOptions} from './PurgeOptions'
import {PurgePrompt} from './PurgePrompt'
import {useMaintenance} from './useMaintenance'

/** Keeps the backend's data in a file, brings it back, and deletes it. */
export function MaintenanceScreen() {
  const {t} = useLingui()
  const {bg} = useTheme().atoms
  const width = useContentWidth()
  const purging = Prompt.usePromptControl()
  const restoring = Prompt.usePromptControl()
  // The hook gets the opener of the purge prompt, so that the prompt appears only once the preview
  // has brought its numbers.
  const work = useMaintenance(purging.open)
  const {busy, pending, error, notice} = work
  // The guard is on while a confirmed purge has neither succeeded nor been refused. A mere
  // preview, whose isSent is unset, keeps nobody here.
  useLeave(!!pending?.isSent, undefined, {
    message: t`The copy of what is deleted is not here yet.`,
    stay: t`Stay`,
  })
  const page = useRef<ScrollViewInstance>(null)
  // What came of it stands at the top, and many a button far below.
  useEffect(() => {
    // Actions clear old texts when they start. That changes the dependencies too, but doesn't
    // scroll, so the page moves only when there is something to read.
    if (error || notice) page.current?.scrollTo({y: 0})
  }, [error, notice])
  // While something runs, a row gets no handler at all, so a press can't start a second action.
  // These rows look at busy alone. The delete options are also disabled while a sent purge is
  // unfinished, because choosing another would replace the pending one that is still to be tried
  // again.
  const whenFree = (act: () => void) => (busy ? undefined : act)
  return (
    <View testID="distributionMaintenance" style={[a.flex_1, bg]}>
      <ScreenHeader title={t`Maintenance`} />
      <Layout.Content
        ref={page}
        style={a.flex_1}
        contentContainerStyle={[a.px_lg, a.pt_sm, a.gap_xl, width]}
      >
        <MaintenanceNews work={work} />
        <View style={[a.gap_md, busy && {opacity: 0.5}]}>
          <SectionLabel label={t`Backup`} />
          <Surface>
            <Row
              testID="backUp"
              icon={Download}
              title={t`Back up everything`}
              subtitle={t`Saves all people, agents and offices in a file.`}
              subtitleLines="all"
              trailing={busy?.kind === 'backup' && <Loader size="md" />}
              onPress={whenFree(work.onBackup)}
            />
            <Row
              testID="restore"
              icon={Back}
              title={t`Restore from a file`}
              subtitle={t`Brings back a backup, or what was deleted.`}
              subtitleLines="all"
              trailing={busy?.kind === 'restore' && <Loader size="md" />}
              onPress={whenFree(restoring.open)}
            />
          </Surface>
        </View>
        <View style={a.gap_md}>
          <SectionLabel label={t`Delete`} />
          <PurgeOptions
            disabled={!!busy || !!pending?.isSent}
            busyScope={busy?.scope}
            onChoose={work.choosePurge}
          />
        </View>
      </Layout.Content>
      <Prompt.Basic
        control={restoring}
        title={t`Restore from a file?`}
        description={t`A backup replaces everything that the register has now. The copy of something deleted only puts that back.`}
        confirmButtonCta={t`Choose a file`}
        onConfirm={work.onRestore}
      />
      <PurgePrompt control={purging} pending={pending} onConfirm={work.confirmPurge} />
    </View>
  )
}
