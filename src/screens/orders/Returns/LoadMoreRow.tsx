import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {Loader} from '@/components/Loader/Loader'
import {atoms as a} from '@/components/theme'

interface Props {
  loading: boolean
  onPress: () => void
  label: string
}

/** Below the last row: the way to earlier ones. */
export function LoadMoreRow({loading, onPress, label}: Props) {
  const {t} = useLingui()
  return (
    <View style={[a.px_lg, a.py_sm]}>
      <Button
        testID="loadMore"
        label={label}
        accessibilityHint={t`Loads more returns`}
        size="large"
        color="secondary"
        aria-busy={loading}
        disabled={loading}
        onPress={onPress}
      >
        {loading ? <Loader size="sm" /> : <ButtonText>{label}</ButtonText>}
      </Button>
    </View>
  )
}
