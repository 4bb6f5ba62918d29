import {useLingui} from '@lingui/react/macro'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {Error as PageError} from './Error'

interface Props {
  /** A whole screen failed, or a part of a list. */
  variant: 'page' | 'row'
  /** What failed. */
  sentence: string
  onRetry?: () => void
  /** Of a part. */
  style?: StyleProp<ViewStyle>
}

/** Stands for what could not be loaded, with a way to try again. */
export const LoadError = ({variant, sentence, onRetry, style}: Props) =>
  variant === 'page' ? (
    <PageError title={sentence} onRetry={onRetry} />
  ) : (
    <RowError sentence={sentence} onRetry={onRetry} style={style} />
  )

function RowError({sentence, onRetry, style}: Omit<Props, 'variant'>) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <View
      accessibilityLiveRegion="polite"
      style={[useRow(), a.align_center, a.gap_md, a.px_lg, a.py_md, style]}
    >
      <Text style={[a.flex_1, a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
        {sentence}
      </Text>
      {onRetry && (
        <Button label={t`Try again`} color="secondary" size="small" onPress={() => onRetry()}>
          <ButtonText>{t`Try again`}</ButtonText>
        </Button>
      )}
    </View>
  )
}
