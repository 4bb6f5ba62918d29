import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useRow} from '@/components/kit/row'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'

interface Failure {
  error?: unknown
  /** Loads the page that failed again. */
  onRetry?: () => unknown
}

interface Props extends Failure {
  isFetchingNextPage?: boolean
  hasNextPage?: boolean
  height?: number
  style?: StyleProp<ViewStyle>
  showEndMessage?: boolean
  endMessageText?: string
  renderEndMessage?: () => ReactNode
}

/** What stands below a list's last item: the next page on its way, its failure, or the list's end. */
export function ListFooter({height = 180, style, ...rest}: Props) {
  const {border_contrast_low} = useTheme().atoms
  return (
    <View
      style={[
        a.w_full,
        a.align_center,
        a.border_t,
        a.pb_lg,
        border_contrast_low,
        {height, paddingTop: 30},
        style,
      ]}
    >
      <State {...rest} />
    </View>
  )
}

function State({
  isFetchingNextPage,
  hasNextPage,
  error,
  onRetry,
  showEndMessage,
  endMessageText,
  renderEndMessage,
}: Omit<Props, 'height' | 'style'>) {
  const {t} = useLingui()
  const {text_contrast_low} = useTheme().atoms
  if (isFetchingNextPage) return <Loader size="xl" />
  if (error) return <ListFooterMaybeError error={error} onRetry={onRetry} />
  if (hasNextPage || !showEndMessage) return null
  if (renderEndMessage) return renderEndMessage()
  return (
    <Text style={[a.text_sm, text_contrast_low]}>{endMessageText ?? t`That is everything`}</Text>
  )
}

export function ListFooterMaybeError({error, onRetry}: Failure) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  const text = cleanError(error)
  if (!text) return null
  return (
    <View style={[a.w_full, a.px_lg]}>
      <View style={[row, a.gap_md, a.p_md, a.rounded_sm, a.align_center, atoms.bg_contrast_25]}>
        <Text
          numberOfLines={3}
          style={[a.flex_1, a.text_sm, a.leading_snug, atoms.text_contrast_medium]}
        >
          {text}
        </Text>
        <Button
          variant="solid"
          color="secondary"
          label={t`Load the next page again`}
          style={[a.align_center, a.rounded_sm, a.overflow_hidden, a.px_md, a.py_sm]}
          onPress={() => onRetry?.()}
        >
          <ButtonText>{t`Try again`}</ButtonText>
        </Button>
      </View>
    </View>
  )
}
