import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {Loader} from '@/components/Loader/Loader'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {atoms as a} from '@/components/theme'

interface SaveProps {
  testID: string
  label: string
  isMain?: boolean
  /** It is being saved, this way or another. */
  isBusy: boolean
  isThisOne: boolean
  onPress: () => void
}

/** One of the ways to save a form, side by side at its foot. */
export const SaveButton = ({testID, label, isMain, isBusy, isThisOne, onPress}: SaveProps) => (
  <Button
    testID={testID}
    label={label}
    color={isMain ? 'primary' : 'secondary'}
    size="large"
    disabled={isBusy}
    onPress={onPress}
    style={a.flex_1}
  >
    {isThisOne && <ButtonIcon icon={Loader} />}
    <ButtonText>{label}</ButtonText>
  </Button>
)

const FIELDS = [46, 110, 46, 80]

/** An editor whose record is on its way: photos, then fields. */
export function EditorLoading() {
  const {t} = useLingui()
  return (
    <View accessible role="progressbar" accessibilityLabel={t`Loading`} style={[a.p_lg, a.gap_xl]}>
      <LoadingPlaceholder width={112} height={140} style={{borderRadius: 14}} />
      {FIELDS.map((height, at) => (
        <LoadingPlaceholder key={at} width="100%" height={height} style={{borderRadius: 18}} />
      ))}
    </View>
  )
}
