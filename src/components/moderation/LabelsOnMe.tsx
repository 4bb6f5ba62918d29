import {useLingui} from '@lingui/react/macro'
import type {StyleProp, ViewStyle} from 'react-native'
import type {Label} from '@/atproto/lexicon/label'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {CircleInfo_Stroke2_Corner0_Rounded as Info} from '@/components/icons/CircleInfo'
import {useReading} from '@/components/kit/reading'
import {useSession} from '@/state/session'
import {LabelsOnMeDialog, useLabelsOnMeDialogControl} from './LabelsOnMeDialog'

interface Props {
  /** Whose account it is, or who wrote the post. */
  did: string
  labels: Label[] | undefined
  type: 'account' | 'content'
  style?: StyleProp<ViewStyle>
}

/** On one's own account or post, once others have labelled it: what they say, and how to object. */
export function LabelsOnMe({did, labels = [], type, style}: Props) {
  const {t} = useLingui()
  const {selfStart} = useReading()
  const control = useLabelsOnMeDialogControl()
  const isOwn = useSession().currentAccount?.did === did
  if (!isOwn || labels.every(({src}) => src === did)) return null
  const title = type === 'account' ? t`Labels on your account` : t`Labels on your content`
  return (
    <>
      <Button
        testID="labelsOnMe"
        label={title}
        color="secondary"
        size="small"
        style={[selfStart, style]}
        onPress={control.open}
      >
        <ButtonIcon icon={Info} />
        <ButtonText>{title}</ButtonText>
      </Button>
      <LabelsOnMeDialog control={control} labels={labels} type={type} />
    </>
  )
}
