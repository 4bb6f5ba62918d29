import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import type {ModerationUI} from '@/atproto/moderation/decision'
import {Button, ButtonText} from '@/components/Button/Button'
import {useDialogControl} from '@/components/Dialog'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {useModerationCauseDescription} from './cause-description'
import {ModerationDetailsDialog} from './ModerationDetailsDialog'

type Covering = Pick<ModerationUI, 'blurs' | 'noOverride'>

interface Props {
  /** What is covered, as the cover's title. */
  screenDescription: string
  modui: Covering | undefined
  /** The cover's. */
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** Covers a whole screen when moderation blurs what it is about. */
export function ScreenHider({modui, children, ...rest}: Props) {
  const [isRevealed, setRevealed] = useState(false)
  if (!modui?.blurs.length || (isRevealed && !modui.noOverride)) return children
  return <Cover {...rest} modui={modui} onReveal={() => setRevealed(true)} />
}

function Cover({
  screenDescription,
  modui,
  style,
  onReveal,
}: Omit<Props, 'modui' | 'children'> & {modui: Covering; onReveal: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const goBack = useGoBack()
  const control = useDialogControl()
  const [cause] = modui.blurs
  const {icon: Icon, name, description} = useModerationCauseDescription(cause)
  return (
    <View style={[a.align_center, a.justify_center, a.gap_md, a.px_2xl, a.py_5xl, atoms.bg, style]}>
      <Icon size="2xl" style={atoms.text_contrast_medium} />
      <Text
        accessibilityRole="header"
        style={[a.text_3xl, a.font_bold, a.text_center, a.leading_snug]}
      >
        {screenDescription}
      </Text>
      <Text style={[a.text_md, a.text_center, a.leading_snug, atoms.text_contrast_medium]}>
        {name}. {description}
      </Text>
      <Text
        accessibilityRole="button"
        onPress={() => control.open()}
        style={[a.text_md, a.font_semi_bold, a.py_sm, atoms.text_contrast_high]}
      >{t`Why?`}</Text>
      <View style={[a.w_full, a.gap_sm, a.pt_lg, {maxWidth: 320}]}>
        <Button label={t`Go back`} color="primary" size="large" onPress={() => goBack()}>
          <ButtonText>{t`Go back`}</ButtonText>
        </Button>
        {!modui.noOverride && (
          <Button label={t`Show anyway`} color="secondary" size="large" onPress={onReveal}>
            <ButtonText>{t`Show anyway`}</ButtonText>
          </Button>
        )}
      </View>
      <ModerationDetailsDialog control={control} cause={cause} />
    </View>
  )
}
