import {useLingui} from '@lingui/react/macro'
import {useDerivedValue} from 'react-native-reanimated'
import type {BackdropProps} from '@/components/BottomSheet/BottomSheet'
import {Shade} from '@/components/layer/Shade'
import {useDialogContext} from './context'

/** The ground behind a sheet with which one changes the page below it: that stays in sight. */
export function SheetShade({animatedIndex, depth}: BackdropProps & {depth: number}) {
  const {t} = useLingui()
  const {close} = useDialogContext()
  const shown = useDerivedValue(() => animatedIndex.get() + 1)
  return <Shade shown={shown} depth={depth} label={t`Close`} onPress={() => close()} />
}
