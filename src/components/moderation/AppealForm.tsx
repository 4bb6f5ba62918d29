import {useLingui} from '@lingui/react/macro'
import type {Label} from '@/atproto/lexicon/label'
import * as Toast from '@/components/Toast'
import {getLabelingServiceTitle} from '@/lib/moderation/labels'
import {logger} from '@/logger'
import {appealLabel} from '@/state/moderation/appeal'
import {useLabelInfo, useLabelSubject} from '@/state/moderation/label-info'
import {useAgent} from '@/state/session'
import {AppealWords} from './AppealWords'

export function AppealForm({label, onBack}: {label: Label; onBack: () => void}) {
  const {t} = useLingui()
  const agent = useAgent()
  const {subject} = useLabelSubject({label})
  const {strings, labeler} = useLabelInfo(label)
  const source = labeler ? getLabelingServiceTitle(labeler.creator) : label.src
  const name = strings.name
  return (
    <AppealWords
      about={`${label.val} ${label.src} ${label.uri}`}
      title={t`Appeal “${name}”`}
      note={t`${source} will read what you write.`}
      label={t`Why this label is wrong`}
      placeholder={t`Why is this label wrong?`}
      send={reason => appealLabel(agent, label, subject, reason)}
      onFailed={error => {
        logger.error('Failed to appeal a label', {safeMessage: error.message})
        Toast.show(t`Your appeal could not be sent. Please try again.`, {type: 'error'})
      }}
      onBack={onBack}
    />
  )
}
