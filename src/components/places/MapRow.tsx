import {useLingui} from '@lingui/react/macro'
import {Globe_Stroke2_Corner0_Rounded as Globe} from '@/components/icons/Globe'
import {DropRow} from './rows'

/** The way to a place that has no address, or none that the map knows. */
export function MapRow({isOpen, onPress}: {isOpen?: boolean; onPress: () => void}) {
  const {t} = useLingui()
  return (
    <DropRow
      testID="placeOnMap"
      icon={Globe}
      title={t`On the map`}
      sub={t`Move the map until the pin is there`}
      hint={t`Opens the map`}
      chosen={isOpen}
      onPress={onPress}
    />
  )
}
