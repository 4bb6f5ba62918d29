import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {CircleQuestion_Stroke2_Corner2_Rounded as Question} from '@/components/icons/CircleQuestion'
import {useRow} from '@/components/kit/row'
import {AVATAR} from '@/components/posts/PostFrame'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {useBookmarkMutation} from '@/state/posts/queries/bookmarks/mutation'

interface Props {
  uri: string
  hideTopBorder: boolean
}

/** A saved post that is gone. All that is left to do is to take it from the list. */
export function BookmarkNotFound({uri, hideTopBorder}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  const {mutateAsync: write, isPending} = useBookmarkMutation()
  const remove = async () => {
    try {
      await write({action: 'delete', uri})
      Toast.show(t`Removed from saved`)
    } catch (error) {
      Toast.showError(error)
    }
  }
  return (
    <View
      style={[
        row,
        a.align_center,
        a.gap_md,
        a.px_lg,
        a.py_md,
        !hideTopBorder && [a.border_t, atoms.border_contrast_low],
      ]}
    >
      <View
        style={[
          a.align_center,
          a.justify_center,
          a.rounded_full,
          atoms.bg_contrast_25,
          {width: AVATAR, height: AVATAR},
        ]}
      >
        <Question size="md" fill={atoms.text_contrast_low.color} />
      </View>
      <Text style={[a.flex_1, a.text_md, atoms.text_contrast_medium]}>
        {t`This post was deleted`}
      </Text>
      <Button
        label={t`Remove from saved`}
        size="small"
        color="secondary"
        disabled={isPending}
        onPress={remove}
      >
        <ButtonText>{t`Remove`}</ButtonText>
      </Button>
    </View>
  )
}
