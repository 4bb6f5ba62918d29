import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import type {Label} from '@/atproto/lexicon/label'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {useReading} from '@/components/kit/reading'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {H3, P, Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {getLabelingServiceTitle} from '@/lib/moderation/labels'
import {useLabelInfo} from '@/state/moderation/label-info'
import {useSession} from '@/state/session'
import {AppealForm} from './AppealForm'

export const useLabelsOnMeDialogControl = Dialog.useDialogControl

interface Props {
  control: Dialog.DialogControl
  labels: Label[]
  /** "account", or anything else for a piece of content. */
  type: 'account' | (string & {})
}

/** Tells people which labels they have, and lets them object. */
export function LabelsOnMeDialog(props: Props) {
  return (
    <Dialog.Outer control={props.control} nativeOptions={{preventExpansion: true}}>
      <Dialog.Handle />
      <Labels {...props} />
    </Dialog.Outer>
  )
}

function Labels({labels, type}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const did = useSession().currentAccount?.did
  const [appealed, setAppealed] = useState<Label>()
  const isAccount = type === 'account'
  const hasOwn = labels.some(({src}) => src === did)
  return (
    <Dialog.ScrollableInner
      label={isAccount ? t`The labels on your account` : t`The labels on your content`}
    >
      {appealed ? (
        <AppealForm label={appealed} onBack={() => setAppealed(undefined)} />
      ) : (
        <View style={a.gap_md}>
          <H3>{isAccount ? t`Labels on your account` : t`Labels on your content`}</H3>
          <P style={atoms.text_contrast_high}>
            {hasOwn
              ? t`You placed some of these yourself. If you disagree with one that others placed, you can appeal.`
              : t`These were placed by moderation services. If you disagree with one, you can appeal.`}
          </P>
          <View style={a.gap_sm}>
            {labels.map(label => (
              <LabelRow
                key={`${label.val} ${label.src} ${label.uri}`}
                label={label}
                isOwn={label.src === did}
                onAppeal={() => setAppealed(label)}
              />
            ))}
          </View>
        </View>
      )}
      <Dialog.Close />
    </Dialog.ScrollableInner>
  )
}

interface RowProps {
  label: Label
  isOwn: boolean
  onAppeal: () => void
}

function LabelRow({label, isOwn, onAppeal}: RowProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {fill} = useSheetTones()
  const reading = useReading()
  const {strings, labeler} = useLabelInfo(label)
  const source = labeler ? getLabelingServiceTitle(labeler.creator) : label.src
  return (
    <View
      style={[reading.row, a.align_center, a.gap_md, a.p_md, a.rounded_lg, {backgroundColor: fill}]}
    >
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text style={a.font_semi_bold}>{strings.name}</Text>
        <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_high]}>
          {strings.description}
        </Text>
        <Text style={[a.text_xs, atoms.text_contrast_medium]}>
          {isOwn ? t`Placed by you` : t`Placed by ${source}`}
        </Text>
      </View>
      {!isOwn && (
        <Button label={t`Appeal`} size="small" color="primary_subtle" onPress={onAppeal}>
          <ButtonText>{t`Appeal`}</ButtonText>
        </Button>
      )}
    </View>
  )
}
