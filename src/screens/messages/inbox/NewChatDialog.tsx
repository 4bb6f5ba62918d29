import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {PersonGroup_Stroke2_Corner2_Rounded as Group} from '@/components/icons/PersonGroup'
import {useReading} from '@/components/kit/reading'
import {SearchablePeopleList} from '@/components/people/SearchablePeopleList'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a, useTheme} from '@/components/theme'
import {useOpenChatWith} from '@/state/messages/useOpenChatWith'

interface Props {
  control: Dialog.DialogControl
  onNewGroup: () => void
}

/** Whom to write to. */
export function NewChatDialog({control, onNewGroup}: Props) {
  const {t} = useLingui()
  const openChatWith = useOpenChatWith()
  return (
    <Dialog.Outer control={control} testID="newChatDialog" nativeOptions={{bottomInset: 0}}>
      <SearchablePeopleList
        title={t`New message`}
        showRecentConvos
        onSelectChat={did => control.close(() => void openChatWith(did))}
        top={<NewGroup onPress={() => control.close(onNewGroup)} />}
      />
    </Dialog.Outer>
  )
}

function NewGroup({onPress}: {onPress: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  return (
    <Button testID="newGroup" label={t`New group`} onPress={onPress} style={a.w_full}>
      {({pressed}) => (
        <View
          style={[
            reading.row,
            a.flex_1,
            a.align_center,
            a.gap_md,
            a.px_lg,
            a.py_sm,
            pressed && atoms.bg_contrast_25,
          ]}
        >
          <View
            style={[
              a.align_center,
              a.justify_center,
              a.rounded_full,
              {width: 42, height: 42, backgroundColor: ACCENT_RAMP.primary_600},
            ]}
          >
            <Group size="md" fill="#FFFFFF" />
          </View>
          <Text style={[a.text_md, a.font_semi_bold]}>{t`New group`}</Text>
        </View>
      )}
    </Button>
  )
}
