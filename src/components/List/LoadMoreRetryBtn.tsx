import {ArrowRotateCounterClockwise_Stroke2_Corner0_Rounded as Again} from '@/components/icons/ArrowRotateCounterClockwise'
import {useRow} from '@/components/kit/row'
import {Button} from '@/components/legacy-theme/Button'
import {Text} from '@/components/legacy-theme/Text'
import {usePalette} from '@/components/legacy-theme/theme'

/** The row that loads more after a failure. */
export function LoadMoreRetryBtn({label, onPress}: {label: string; onPress: () => void}) {
  const {textLight} = usePalette('default')
  const row = useRow()
  return (
    <Button
      type="default-light"
      label={label}
      onPress={onPress}
      style={{
        ...row,
        gap: 14,
        alignItems: 'center',
        borderRadius: 0,
        marginTop: 1,
        paddingVertical: 12,
        paddingHorizontal: 20,
      }}
    >
      <Again size={18} fill={textLight.color} />
      <Text style={[textLight, {flex: 1}]}>{label}</Text>
    </Button>
  )
}
