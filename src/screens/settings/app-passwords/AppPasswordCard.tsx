import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import type {AppPassword} from '@/atproto/lexicon/server'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {Trash_Stroke2_Corner2_Rounded as Trash} from '@/components/icons/Trash'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {useRow} from '@/components/kit/row'
import {RADIUS} from '@/components/kit/tokens'
import {colors} from '@/components/notes/Admonition'
import * as Prompt from '@/components/Prompt'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {LONG_DATE} from '@/lib/strings/dates'
import {useAppPasswordDeleteMutation} from '@/state/queries/app-passwords'

/** One password that another app has. */
export function AppPasswordCard({appPassword}: {appPassword: AppPassword}) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  const question = Prompt.usePromptControl()
  const {mutateAsync, isPending} = useAppPasswordDeleteMutation()
  const {name, createdAt, privileged} = appPassword
  const created = new Date(createdAt)
  const date = Number.isNaN(created.getTime()) ? '' : i18n.date(created, LONG_DATE)

  const revoke = async () => {
    try {
      await mutateAsync({name})
      Toast.show(t`${name} can’t sign in any more`, {type: 'success'})
    } catch (error) {
      Toast.showError(error)
    }
  }
  return (
    <View
      testID={`appPassword-${name}`}
      style={[
        row,
        a.align_center,
        a.gap_md,
        a.p_md,
        a.curve_continuous,
        atoms.bg_contrast_25,
        {borderRadius: RADIUS.surface},
      ]}
    >
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text style={[a.text_md, a.font_medium]}>{name}</Text>
        {!!date && (
          <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
            {t`Since ${date}`}
          </Text>
        )}
        {privileged && (
          <View style={[row, a.align_center, a.gap_xs, a.pt_2xs]}>
            <Warning size="sm" fill={colors.warning} />
            <Text style={[a.flex_1, a.text_sm, a.leading_snug]}>{t`Opens your messages, too`}</Text>
          </View>
        )}
      </View>
      <Button
        label={t`Remove ${name}`}
        size="small"
        shape="round"
        color="secondary"
        disabled={isPending}
        onPress={question.open}
      >
        <ButtonIcon icon={Trash} />
      </Button>
      <Prompt.Basic
        control={question}
        title={t`Remove ${name}?`}
        description={t`It can’t sign in any more, and is out within a few hours.`}
        confirmButtonCta={t`Remove`}
        confirmButtonColor="negative"
        onConfirm={() => void revoke()}
      />
    </View>
  )
}
