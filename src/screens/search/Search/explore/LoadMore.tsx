import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button} from '@/components/Button/Button'
import {ChevronBottom_Stroke2_Corner0_Rounded as Down} from '@/components/icons/ChevronBottom'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

export interface LoadMoreItem {
  message: string
  isLoadingMore: boolean
  onLoadMore: () => void
}

export function LoadMore({item: {message, isLoadingMore, onLoadMore}}: {item: LoadMoreItem}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  return (
    <Button
      label={t`Load more`}
      onPress={onLoadMore}
      style={a.w_full}
      hoverStyle={atoms.bg_contrast_25}
    >
      <View style={[row, a.flex_1, a.align_center, a.justify_center, a.gap_sm, a.px_lg, a.py_md]}>
        <Text style={[a.text_md, a.leading_snug]}>{message}</Text>
        {isLoadingMore ? (
          <Loader size="sm" />
        ) : (
          <Down size="sm" fill={atoms.text_contrast_medium.color} />
        )}
      </View>
    </Button>
  )
}
